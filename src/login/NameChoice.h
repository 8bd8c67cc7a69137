#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/ModelTypes.h"

class Label;

/// Before he is crowned the player says what his people shall call him. A name is proposed, and whoever would
/// rather be a man or a woman taps that head.
class NameChoice final : public Layer {
public:
    struct Options {
        SexType sex = SexType::Male;
        RaceType house = RaceType::Ambrel;
        /// Gets who he is now.
        Callback<SexType> changed;
        /// Gets the name that he bears now; an empty one when the server gave him none.
        Callback<std::string> named;
    };
    static Ref<NameChoice> create(const Options& options) { return make<NameChoice>(options); }
    bool init(const Options& options);

private:
    /// Gives back the name.
    std::string become(SexType sex);
    void callCommit(const std::string& typed);
    void respName(int status, const std::string& name);
    /// The question; whoever types a short name reads what he will be called.
    void ask(const std::string& name);
    /// A short name bears his title: "Lord Tom". Languages without blanks in names can't have it.
    std::string getWhole(const std::string& name) const;
    /// What is wrong with his name stands in place of the question until he changes it.
    bool accept(Text fault);

    Options m_oOptions;
    Label* m_pQuestion = nullptr;
};
