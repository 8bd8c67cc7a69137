// What the client has to do when a lord of many years comes back after a long absence: 200 heroes, a full backpack, and
// 1,000 mails that have come meanwhile.
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/social/MailStore.h"

namespace {

constexpr int kHeroes = 200;
constexpr int kMails = 1000;
constexpr int kOfEachProp = 50;
/// As many as the mailbox keeps.
constexpr size_t kKept = 100;

void growOld(World& world, Lord& lord) {
    auto& heroes = *lord.state.mutable_getheroesinfo();
    while (heroes.heroinfo_size() < kHeroes) {
        auto& hero = *heroes.add_heroinfo();
        hero = heroes.heroinfo(0);
        hero.set_id(world.makeId());
    }
    for (const Ref<BaseProperty>& prop : readRows<BaseProperty>("SELECT * FROM base_props;"))
        lord.addProps(prop->getId(), kOfEachProp);
}

void write(World& world, Lord& lord) {
    for (int i = 0; i < kMails; ++i) {
        sendEmail mail;
        auto& info = *mail.add_emailinfo();
        info.set_sendrolename("Tilda");
        info.set_title("News from the northern marches");
        info.set_content("The orchard is full again. Come by before the others do, and bring a cart or two with you.");
        info.set_sendtime(world.now() - kMails + i);
        info.set_emailid(static_cast<int>(world.makeId()));
        world.tell(lord, mail);
    }
}

void comeBack(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    visit.logInAgain(growOld);
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = visit.logInAgain(write);
    const bool isThere = DataModel::sharedInstance()->getHeroArray().size() == kHeroes;
    if (!isThere || getPersonalEmailArr().size() != kKept) state.SkipWithError("Not all of it has come");
}

const Compare kVeteran("a lord of many years logs in", 24, comeBack, paintLayer);

}  // namespace
