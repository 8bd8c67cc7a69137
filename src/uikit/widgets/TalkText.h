#pragma once

#include <string>
#include <vector>

#include "engine/text/Label.h"

struct TalkTextOptions {
    std::string text;
    /// Lines break at its width; a page has as many as fit its height, one at least.
    Size area{100, 100};
    std::string font = "Helvetica";
    float size = 23;
    Color color = kWhite;
    /// 0 takes the font's own.
    float lineHeight = 0;
    /// Seconds between two characters; 0 shows one each frame.
    float secondsPerCharacter = 0;
    int charactersAtOnce = 1;
    /// After each page the text waits for the next call. Otherwise it goes on below the area.
    bool pageByPage = false;
};

/// Types a text, character by character, as people talk. The first words of a page stand there at once.
class TalkText final : public Node {
public:
    static Ref<TalkText> create(const TalkTextOptions& options);
    bool init(const TalkTextOptions& options);

    void startPrint();
    /// Takes the typed page away and types the next one. While a page is being typed it shows the rest at once.
    void goNextPage();
    /// Shows the rest of the page at once.
    void finishPage();

    /// Of the first page, when it is typed.
    float getTextHeight() const;
    /// A page is typed, and more follows when it is asked for.
    bool isWaiting() const { return m_bWaits; }
    /// The whole text is typed.
    bool getIsTalkFinish() const { return m_bFinished; }

private:
    Ref<Label> layOut(std::string_view text) const;
    /// Where the first page would end amid a sentence, that one begins the second page.
    void breakAtSentence();
    void beginPage();
    void type();
    void showTo(size_t end);
    void beginLine();
    void endLine();
    size_t getLinesOfPage() const;

    TalkTextOptions m_oOptions;
    std::vector<std::string> m_vecLines;
    float m_fLineHeight = 0;
    bool m_bFromRight = false;
    /// The line that is being typed, and how much of it shows.
    size_t m_iLine = 0;
    size_t m_iShown = 0;
    Label* m_pTyped = nullptr;
    bool m_bWaits = false;
    bool m_bFinished = false;
};
