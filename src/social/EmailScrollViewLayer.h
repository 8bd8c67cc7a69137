#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/social/Email.h"

class RowList;
class TableCell;

/// A row for each mail of one part of the mailbox: a hundred, and more behind a pull beyond an end. While the player
/// edits, a tap ticks a row instead of opening its mail.
class EmailScrollViewLayer final : public Node {
public:
    using Mails = std::vector<Ref<Email>>;

    /// The mails outlive the list. The function gets the mail that was tapped.
    static Ref<EmailScrollViewLayer> create(const Mails& mails, Size size, const Callback<Email*>& opened) {
        return make<EmailScrollViewLayer>(mails, size, opened);
    }
    bool init(const Mails& mails, Size size, const Callback<Email*>& opened);

    /// The mails have changed.
    void refresh();
    /// Shows the boxes, all of them empty, or hides them.
    void setEditing(bool editing);
    /// All rows, not what lies behind a pull.
    void selectAll();
    const Mails& getSelected() const { return m_vecSelected; }

private:
    void fillRow(TableCell* row, int index);
    void addSender(TableCell* row, const Email& mail);
    void callRow(int index);

    const Mails* m_pMails = nullptr;
    Callback<Email*> m_oOpened;
    RowList* m_pRows = nullptr;
    bool m_bEditing = false;
    Mails m_vecSelected;
};
