/*
 * Checks that translated texts survive bad data, both in text files read through TranslateUI() and
 * in database cells rewritten by translateTables().
 */
#include "localdb/Texts.h"
#include "localdb/TranslateTables.h"
#include "tests/localdb/DatabaseTest.h"

TEST_F(DatabaseTest, TextFilesSurviveBrokenLines) {
    write("package/text_config/DBTranslateUI.txt",
          "\xEF\xBB\xBF"
          "1=first\r\n\r\nno id here\n2=a=b\n2=later\n3=\n3=filled\nx=1\n 4 =two\\nlines\n5=last");
    // Drops texts loaded earlier, so that the file just written is read.
    TextConfig::releaseAll();
    // The first filled line of an id counts: '2=later' loses to 'a=b', while the empty '3=' gives
    // way to 'filled'. An id without a line yields a placeholder that names it.
    const std::pair<int, const char*> texts[] = {{1, "first"},      {2, "a=b"},  {3, "filled"},
                                                 {4, "two\nlines"}, {5, "last"}, {6, "no str index={0} , pos={6}"}};
    for (const auto& [id, text] : texts) EXPECT_EQ(TranslateUI(Text{id}), text);
    EXPECT_EQ(TranslateUI(Text::PowerRanking), "no str index={16} , pos={1}");
    TextConfig::releaseAll();
}

TEST_F(DatabaseTest, LanguagesRewriteTheirCells) {
    package("1.0.0",
            "CREATE TABLE base_wild(Id INTEGER,Type,Name,Desc); INSERT INTO base_wild "
            "VALUES(1,1,'Hill',''),(2,1,'Lake','');"
            "CREATE TABLE base_translate(id,tname,fname,row,rowid,ch,en,tw,sa,vn);"
            "INSERT INTO base_translate VALUES(1,'base_wild','Name','Id',2,'湖','Lake','湖泊','بحيرة','Hồ'),"
            "(2,'no_such_table','Name','Id',2,'','','','','');");
    ASSERT_EQ(start(), 1);
    translateTables(Language::Arabic);
    EXPECT_EQ(readText("SELECT Name FROM base_wild WHERE Id=2;"), "بحيرة");
    EXPECT_EQ(readText("SELECT Name FROM base_wild WHERE Id=1;"), "Hill");
    // No column belongs to language 9, so the cells keep what the last translation wrote.
    translateTables(static_cast<Language>(9));
    EXPECT_EQ(readText("SELECT Name FROM base_wild WHERE Id=2;"), "بحيرة");
}
