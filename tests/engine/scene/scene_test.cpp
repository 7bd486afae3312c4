// Nodes, prefabs, pools and triggers.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/log.h"
#include "engine/game_loop.h"

namespace Orvane {
namespace {
std::string heard;

struct Hooks : Component {
    std::string call;
    FIELDS(call)

    void Say(const char* what) { heard += call + what + " "; }

    void OnCreated() override { Say(" created"); }

    void OnEnabled() override { Say(" enabled"); }

    void OnStarted() override { Say(" started"); }

    void OnFrame() override { Say(" frame"); }

    void OnDisabled() override { Say(" disabled"); }

    void OnDestroyed() override { Say(" destroyed"); }
};
COMPONENT(Hooks)

struct Label : Component {
    std::string text;
    FIELDS(text)
};
COMPONENT(Label)

struct Cell : Component {
    Ref<Label> _title;
    std::vector<Ref<Label>> _looks;  // by kind, not every kind has one
    int price = 0;
    FIELDS(_title, _looks, price)
};
COMPONENT(Cell)

struct Guide : Component {
    std::string key;
    FIELDS(key)
};
TRAIT(Guide)

struct Shop : Component {
    Ref<Label> _title;
    Optional<Label> _note;
    std::vector<Ref<Cell>> _cells;
    FIELDS(_title, _note, _cells)
};
COMPONENT(Shop)

struct Scene : testing::Test {
    std::string folder = std::filesystem::temp_directory_path() / ("prefabs" + std::to_string(getpid()));
    std::unique_ptr<GameLoop> loop;

    void SetUp() override { heard.clear(); }

    void TearDown() override {
        loop.reset();
        std::filesystem::remove_all(folder);
    }

    void Start(std::vector<std::pair<std::string, std::string>> files = {}) {
        std::filesystem::create_directories(folder);
        for (auto& [name, text] : files) std::ofstream(folder + "/" + name + ".xml") << text;
        loop = std::make_unique<GameLoop>(GameLoop::Options{.date = DateTime(), .prefabs = {folder}});
    }
};

TEST_F(Scene, HooksRunInTheirOrderInsideTheCall) {
    Start({{"pair", R"(<Hooks call="a" active="false"><Hooks call="b"/></Hooks>)"}});
    Node& node = Prefabs::Get().Make("pair", &loop->Root());
    loop->Frame(.02);
    EXPECT_EQ(heard, "");
    node.SetActive(true);
    EXPECT_EQ(heard, "a created b created a enabled b enabled ");
    heard.clear();
    loop->Frame(.02);
    EXPECT_EQ(heard, "a started b started a frame b frame ");
    heard.clear();
    node.SetActive(false);
    node.SetActive(true);
    EXPECT_EQ(heard, "b disabled a disabled a enabled b enabled ");
    heard.clear();
    Ref<Node> known = node;
    node.Destroy();
    EXPECT_EQ(heard, "b disabled a disabled b destroyed a destroyed ");
    EXPECT_FALSE(known);
    EXPECT_THROW(known->SetActive(true), Absent);
}

TEST_F(Scene, PrefabsBindNamesToTheNearestClassThatHasThem) {
    Start({{"Cell", R"(<Cell price="5"><Label name="_title" text="gold"/><Label name="_looks[2]" text="two"/></Cell>)"},
           {"Shop", R"(<Shop><Label name="_title" text="Shop"/><Cell name="_cells"/>
                       <Cell name="_cells" price="7"><Guide key="first"/></Cell></Shop>)"}});
    KeptLog log;
    Shop& shop = Prefabs::Get().Make<Shop>("Shop", &loop->Root());
    EXPECT_TRUE(log.Lines(LogLevel::Error).empty());
    EXPECT_EQ(shop._title->text + shop._cells[1]->_title->text + shop._cells[0]->_looks[2]->text, "Shopgoldtwo");
    EXPECT_EQ(shop._cells[0]->price * 10 + shop._cells[1]->price, 57);
    EXPECT_EQ(shop._cells[1]->Find<Guide>()->key, "first");

    // A copy takes over the values, and its references point into itself.
    shop._cells[1]->_title->text = "gem";
    shop._cells[1]->price = 9;
    Cell& copy = Prefabs::Get().Copy(*shop._cells[1]);
    EXPECT_EQ(copy._title->text + std::to_string(copy.price), "gem9");
    EXPECT_NE(copy._title, shop._cells[1]->_title);
    EXPECT_EQ(copy.GetNode().Parent(), &shop.GetNode());
}

TEST_F(Scene, MistakesInPrefabsAreToldWithFileAndLine) {
    Start({{"Bad", "<Shop>\n<Label name=\"_titel\"/>\n<Label colour=\"red\"/>\n<Cell price=\"much\"/></Shop>"},
           {"Torn", "<Shop>"}});
    KeptLog log;
    Prefabs::Get().Make("Bad", &loop->Root());
    for (auto* part : {"Bad.xml:2: Label: nobody has a field _titel", "Bad.xml:3: Label: nothing reads colour",
                       "Bad.xml:4: Cell: price: 'much' is no number", "Bad.xml:1: Shop: nothing is named _title"})
        EXPECT_TRUE(log.Has(part)) << part;
    EXPECT_THROW(Prefabs::Get().Make("Missing", &loop->Root()), std::runtime_error);
}

TEST_F(Scene, PoolsEndEarlierLeases) {
    Start({{"Coin", R"(<Hooks call="coin"/>)"}});
    Node& coin = *Pools::Get().Take("Coin", loop->Root());
    EXPECT_FALSE(coin.IsActive());
    coin.SetActive(true);
    Lease<Node> lease = coin;
    EXPECT_EQ(Pools::Get().Take("Coin", loop->Root(), 1), nullptr);
    EXPECT_TRUE(Pools::Get().Return(coin));
    EXPECT_FALSE(Pools::Get().Return(coin));
    EXPECT_FALSE(lease);
    EXPECT_EQ(Pools::Get().Take("Coin", loop->Root()), &coin);
    EXPECT_FALSE(lease);
    Pools::Get().Return(coin);
    Ref<Node> idle = coin;
    loop->Advance(75);
    EXPECT_FALSE(idle);
}

TEST_F(Scene, CirclesMeetAlongTheirWay) {
    Start();
    Triggers::Get().LetMeet(12, 10);
    auto make = [&](int layer, Vec2 at) -> Circle& {
        auto circle = MakeComponent<Circle>();
        circle->SetLayer(layer);
        circle->radius = .25f;
        auto* node = new Node("circle", &loop->Root());
        node->SetPosition(at);
        return node->Add(std::move(circle));
    };
    Circle &blow = make(12, {0, 0}), &body = make(10, {2, 0}), &friendly = make(12, {2, 0});
    std::string met;
    auto entered = blow.onEnter.Subscribe([&](Circle& other) { met += &other == &body ? "enter " : "wrong "; });
    auto left = blow.onLeave.Subscribe([&](Circle&) { met += "leave "; });
    auto step = [&](Vec2 to) {
        blow.GetNode().SetPosition(to);
        loop->Frame(1 / 60.);
    };
    step({1, 0});
    EXPECT_EQ(met, "");
    step({3, 0});  // past the body within one step
    EXPECT_EQ(met, "enter ");
    step({3, 0});
    EXPECT_EQ(met, "enter leave ");
    step({20, 0});  // put elsewhere, not moved: nobody on the way is met
    step({0, 0});
    step({2, .1f});
    EXPECT_EQ(met, "enter leave enter ");
    body.GetNode().SetActive(false);  // forgotten without a word, and new when it comes back
    step({2, .1f});
    body.GetNode().SetActive(true);
    step({2, .1f});
    EXPECT_EQ(met, "enter leave enter enter ");
    EXPECT_TRUE(friendly.Inside().size() == 1);
}
}
}
