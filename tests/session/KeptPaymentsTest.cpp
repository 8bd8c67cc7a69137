/*
 * Payments are kept, replaced and settled in a folder of the test's own, and read back as after a
 * new start. The orders have to come back with their receipts, but the file may show only the
 * orders.
 */
#include "session/KeptPayments.h"

#include <gtest/gtest.h>

#include "engine/io/Files.h"
#include "engine/io/UserDefaults.h"
#include "tests/TestFolder.h"

namespace {

/// What is kept, as a program finds it that starts now.
std::string describe() {
    // Forgets the settings in memory, so that the payments have to come from the file.
    userDefaults() = {};
    std::string text;
    for (const auto& payment : KeptPayments::getAll()) text += payment.orderId + ":" + payment.receipt + " ";
    return text;
}

}  // namespace

TEST(KeptPaymentsTest, ReceiptsSurviveTheProgramAndStayUnreadable) {
    const std::string before = files().getWritablePath();
    const TestFolder folder;
    files().setWritablePath(folder.path());
    // As earlier versions kept them.
    userDefaults().setText("payments", R"([{"order":"A-1","receipt":"first"},{"order":"A-2","receipt":"second"},7])");
    // The bare 7 in the list is no payment and is passed over.
    EXPECT_EQ(describe(), "A-1:first A-2:second ");
    KeptPayments::keep({"A-3", "third"});
    // A known order gets the new receipt and stays one entry; settling an unknown order changes
    // nothing.
    KeptPayments::keep({"A-1", "again"});
    KeptPayments::settle({"A-2"});
    KeptPayments::settle({"unknown"});
    EXPECT_EQ(describe(), "A-1:again A-3:third ");

    const std::string file = files().read(folder / "defaults.json").value_or("");
    EXPECT_NE(file.find("A-3"), std::string::npos);
    for (const char* receipt : {"first", "second", "third", "again"}) EXPECT_EQ(file.find(receipt), std::string::npos);
    files().setWritablePath(before);
}
