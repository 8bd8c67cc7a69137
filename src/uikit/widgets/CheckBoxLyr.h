#pragma once

#include <string>
#include <vector>

#include "engine/controls/Menu.h"
#include "engine/scene/Layer.h"

class Label;

/// A title that opens a list below it; choosing an entry closes the list and shows the entry in the title. It is
/// centred on its place.
class CheckBoxLyr final : public Layer {
public:
    /// Without entries there is nothing to see.
    static Ref<CheckBoxLyr> create(std::string_view titlePicture, const std::vector<std::string>& entries) {
        return make<CheckBoxLyr>(titlePicture, entries);
    }
    bool init(std::string_view titlePicture, const std::vector<std::string>& entries);

    void openCheckList();
    bool isOpen() const { return m_bOpen; }
    void setTitString(int number);
    /// Gets the index of the chosen entry.
    void setTarget(const Callback<int>& chosen) { m_oChosen = chosen; }

    /// Off: the list closes and stays closed.
    void setTouchEnabled(bool enabled) override;
    bool touchBegan(const Touch& touch) override;

private:
    Ref<MenuItem> makeEntry(const std::string& text, int index);
    void callTitle() { open(!m_bOpen); }
    void callEntry(const MenuItem* item);
    void open(bool on);
    /// Below the title, or above it.
    void placeEntries();

    std::vector<std::string> m_vecEntries;
    Menu* m_pTitles = nullptr;
    MenuItem* m_pTitle = nullptr;
    Label* m_pTitleText = nullptr;
    Menu* m_pList = nullptr;
    Callback<int> m_oChosen;
    bool m_bOpen = false;
};
