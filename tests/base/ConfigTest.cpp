/*
 * Checks how a configuration file becomes values that the game can ask for, and how a sales
 * channel gets its id. The fixture makes a folder of its own the package root; read() writes a
 * file there, loads it into the one shared GameConfigs and hands that object back. Since the
 * object, the root and the channel name are shared by the process, each test changes what the next
 * would see, and TearDown sets them again.
 */
#include <gtest/gtest.h>

#include "base/GameConfigs.h"
#include "base/GetInitConfig.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "engine/io/Files.h"
#include "tests/TestFolder.h"

namespace {

/// A configuration file of the test's own.
class ConfigTest : public testing::Test {
protected:
    void SetUp() override { files().setPackageRoot(m_oFolder.path()); }
    void TearDown() override {
        GameConfigs::shareConfigs().load("ipad");
        files().setPackageRoot("./");
        setSpName("");
    }
    // The reference is to the shared object, so values seen through an earlier result change with
    // the next call. The marker in front makes the loader take the text as it is.
    const GameConfigs& read(const std::string& values) const {
        files().write(m_oFolder / "ipad/config.ini", "[no_encrypt]<BaseConfig>" + values + "</BaseConfig>");
        GameConfigs::shareConfigs().load("ipad");
        return GameConfigs::shareConfigs();
    }

    // As a member it exists before SetUp and outlives TearDown, so both can rely on its path.
    TestFolder m_oFolder;
};

}  // namespace

TEST_F(ConfigTest, ReadsPlainAndEncodedTexts) {
    // Of two equal keys the first one counts, and its blanks are kept. In encoded text, line
    // breaks are skipped and an unknown character counts as zero: M and S (12 and 18) give 12 * 4
    // + 1 = 49, the digit 1, while * and S leave just 1.
    const std::string plain = "[no_encrypt]<BaseConfig><version> 1.3 </version><version>2</version></BaseConfig>";
    EXPECT_EQ(GetInitConfig::decode(plain), plain);
    EXPECT_EQ(GetInitConfig::getValueByKey(plain, "version"), " 1.3 ");
    EXPECT_EQ(GetInitConfig::getValueByKey(plain, "downRes"), "");
    EXPECT_EQ(GetInitConfig::decode("PHZlcnNpb24+MS4z\nPC92ZXJzaW9uPg=="), "<version>1.3</version>");
    // What was damaged on its way does as little harm as possible.
    EXPECT_EQ(GetInitConfig::decode("PHZlcnNpb24+*S4z\r\nPC92ZXJzaW9uPg=="), "<version>\x01.3</version>");
    // Three encoded pieces joined together: the padding of one doesn't end the text.
    EXPECT_EQ(GetInitConfig::decode("YQ==YmM=ZGVm"), "abcdef");
    // A marker that comes after other text doesn't make it plain, so this one is decoded.
    const std::string late = "0123456789[no_encrypt]";
    EXPECT_NE(GetInitConfig::decode(late), late);
}

TEST(ChannelTest, OnlyListedChannelsExist) {
    SdkMgr channel;
    // A pair that isn't listed leaves the id empty instead of borrowing that of another area.
    channel.updateSpInfo(PassPortType::Fb, GameAreaType::Cn);
    EXPECT_EQ(channel.getSpId(), "");
    channel.updateSpInfo(PassPortType::Gp, GameAreaType::Tw);
    EXPECT_EQ(channel.getSpId(), "511");
    EXPECT_FALSE(channel.getUsePlatformBm());
}

TEST_F(ConfigTest, TakesValuesAsTheyAreWritten) {
    // The two switches have opposite rules: the log stays open although "False" is written with a
    // capital, while a blank before "true" is enough to leave the download off. "12x" is read up
    // to the letter.
    const GameConfigs& configs = read(
        "<version>1.3</version><addrOutNet>a.example</addrOutNet><addrOrvix>b.example</addrOrvix>"
        "<serverShow>12x</serverShow><showLog>False</showLog><sqliteEncrypt>true</sqliteEncrypt>"
        "<downRes> true</downRes><language>TW</language><platform>android</platform>");
    EXPECT_EQ(configs.getGameVersion(), "1.3");
    EXPECT_EQ(configs.getAddrOutNet(), "a.example");
    EXPECT_EQ(configs.getServerShowFlag(), 12);
    EXPECT_TRUE(configs.getIsOpenLog());
    EXPECT_TRUE(configs.getIsSqliteEncrypt());
    EXPECT_FALSE(configs.getIsNeedDownRes());
    EXPECT_EQ(configs.getToArea(), 2);
    EXPECT_EQ(configs.getPlatform(), 2);
    EXPECT_EQ(SdkMgr::getGameArea(), GameAreaType::Tw);

    setSpName("halvorn");
    // With a channel name set, the second address wins, but only if it isn't empty.
    EXPECT_EQ(read("<addrOutNet>a</addrOutNet><addrOrvix>b</addrOrvix>").getAddrOutNet(), "b");
    EXPECT_EQ(read("<addrOutNet>a</addrOutNet><addrOrvix></addrOrvix>").getAddrOutNet(), "a");
}

TEST_F(ConfigTest, MissingFileLeavesWhatTheRulesGiveForNoText) {
    // Nothing of an earlier load may shine through: texts become empty, the log is open, and the
    // database counts as not encrypted.
    GameConfigs::shareConfigs().load("nowhere");
    const GameConfigs& configs = GameConfigs::shareConfigs();
    EXPECT_EQ(configs.getGameVersion() + configs.getAddrOutNet(), "");
    EXPECT_TRUE(configs.getIsOpenLog());
    EXPECT_FALSE(configs.getIsSqliteEncrypt());
    EXPECT_EQ(configs.getToArea(), 0);
    EXPECT_EQ(configs.getPayID(), 510);
}
