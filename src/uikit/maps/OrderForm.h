#pragma once

#include <span>
#include <string>

#include "engine/controls/MenuItem.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class Label;
class RadioMenu;
class Sprite;

/// The first step to a march: its target, and below it tiles for what the troop does there, and how.
///
///     m_pForm = add(OrderForm::create());
///     m_pForm->showTarget(createNodePicture(node), TranslateUI(Text::OrderTarget), getGoalText(node));
///     m_pForm->ask(OrderForm::kWhat, {TranslateUI(Text::OrderAction), kTypes, {this,
///     &MilitaryInfoLayer::chooseType}});
class OrderForm final : public Node {
public:
    enum Question : uint8_t { kWhat, kHow };
    struct Answer {
        int code;
        Text name;
        const char* picture;
    };
    struct Options {
        std::string caption;
        std::span<const Answer> answers;
        /// With the answer's code. Its meaning is shown already.
        Callback<int> chosen;
        /// Whether it says what the chosen answer means.
        bool explains = true;
    };

    static Ref<OrderForm> create() { return make<OrderForm>(); }
    bool init() override;

    void showTarget(const Ref<Sprite>& picture, std::string_view caption, std::string_view name);
    /// Who is on his way there: an army, unless told otherwise.
    void showComing(std::string_view who);
    /// How it would end, in the sky above their way. A tap on it may lead on.
    void showOdds(const Ref<Node>& plate, const Callback<>& way = {});
    /// The first answer is chosen.
    void ask(Question question, const Options& options);
    /// Without a call.
    void choose(Question question, int code);
    /// Tells what an answer means, and leaves it to the player to choose it.
    void suggest(Question question, int code);
    /// Says something else below the answers than what the chosen one means.
    void explain(Question question, std::string_view text, Color color = kOnPanel.caption);
    /// It can't be done now, for this reason in a word or two; it can without one. Whoever taps on it reads more.
    void close(Question question, int code, std::string_view reason);
    MenuItem* getTile(Question question, int code) const;
    /// Another answer makes it pointless: it gives place to a scene that says why.
    void setNeeded(Question question, bool isNeeded, const std::string& scene, std::string_view reason);

private:
    struct Row {
        Label* caption = nullptr;
        RadioMenu* menu = nullptr;
        /// What the chosen answer means.
        Label* meaning = nullptr;
        /// What stands there while nobody needs an answer.
        Node* instead = nullptr;
    };
    Row m_arrRows[2];
    Sprite* m_pWay = nullptr;
    MenuItem* m_pOdds = nullptr;
};
