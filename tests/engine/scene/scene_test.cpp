// Nodes, prefabs, pools and triggers.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/log.h"
#include "engine/game_loop.h"

namespace Orvane {
namespace {
// Collects the words of every Hooks object. SetUp empties it, because objects that go down with
// the loop of an earlier test may still write to it.
std::string heard;

// Writes its call and the name of each hook, so that the order across several nodes can be read
// from one string. The field has its value from the prefab before OnCreated runs.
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
// A trait joins the node it is written in and makes none of its own, which is why Find on the cell
// gets it.
TRAIT(Guide)

struct Shop : Component {
    Ref<Label> _title;
    // Unlike a Ref, this may stay unbound without an error being logged.
    Optional<Label> _note;
    std::vector<Ref<Cell>> _cells;
    FIELDS(_title, _note, _cells)
};
COMPONENT(Shop)

struct Popup : Component {
    Ref<Label> _title;
    Optional<Node> _close;
    Ref<Node> _body;
    std::vector<Ref<Node>> _rows;
    FIELDS(_title, _close, _body, _rows)
};
COMPONENT(Popup)

struct Listener : Component {
    Event<> bell;
    int rings = 0;
    FIELDS()

    void OnEnabled() override {
        // The subscription ends with the enabled state, so hooking up again on each enabling
        // leaves one at a time.
        HearWhileEnabled(bell, [this] { ++rings; });
    }
};

struct Scene : testing::Test {
    // The process id keeps test processes that run side by side out of each other's files.
    std::string folder = std::filesystem::temp_directory_path() / ("prefabs" + std::to_string(getpid()));
    std::unique_ptr<GameLoop> loop;

    void SetUp() override { heard.clear(); }

    void TearDown() override {
        loop.reset();
        std::filesystem::remove_all(folder);
    }

    // Writes each pair as name.xml, subfolders included, before the loop is made with the folder
    // as its source of prefabs. Until this has run, loop is null and nothing that needs it may be
    // used.
    void Start(std::vector<std::pair<std::string, std::string>> files = {}) {
        std::filesystem::create_directories(folder);
        for (auto& [name, text] : files) {
            std::filesystem::path file = folder + "/" + name + ".xml";
            std::filesystem::create_directories(file.parent_path());
            std::ofstream(file) << text;
        }
        loop = std::make_unique<GameLoop>(GameLoop::Options{.date = DateTime(), .prefabs = {folder}});
    }

    Circle& MakeCircle(int layer, Vec2 at) {
        auto circle = MakeComponent<Circle>();
        circle->SetLayer(layer);
        circle->radius = .25f;
        auto* node = new Node("circle", &loop->Root());
        node->SetPosition(at);
        return node->Add(std::move(circle));
    }
};

TEST_F(Scene, HooksRunInTheirOrderInsideTheCall) {
    Start({{"pair", R"(<Hooks call="a" active="false"><Hooks call="b"/></Hooks>)"}});
    Node& node = Prefabs::Get().Make("pair", &loop->Root());
    // The frame finds the pair inactive: not even OnCreated has run yet.
    loop->Frame(.02);
    EXPECT_EQ(heard, "");
    node.SetActive(true);
    // Parents come first when things begin, and children first when they end.
    EXPECT_EQ(heard, "a created b created a enabled b enabled ");
    heard.clear();
    loop->Frame(.02);
    EXPECT_EQ(heard, "a started b started a frame b frame ");
    heard.clear();
    node.SetActive(false);
    node.SetActive(true);
    EXPECT_EQ(heard, "b disabled a disabled a enabled b enabled ");
    heard.clear();
    // Destroy ends the Ref, and using it afterwards throws Absent; the plain reference gives no
    // such warning.
    Ref<Node> known = node;
    node.Destroy();
    EXPECT_EQ(heard, "b disabled a disabled b destroyed a destroyed ");
    EXPECT_FALSE(known);
    EXPECT_THROW(known->SetActive(true), Absent);
}

TEST_F(Scene, PrefabsBindNamesToTheNearestClassThatHasThem) {
    // Shop and Cell both have a _title; the label inside the cell goes to the cell because that is
    // nearer.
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

// Its root is a plain node without fields, so _title and _close are left for the class around it.
// The part names serve another purpose: a prefab that uses Frame changes its pieces by them.
const std::pair<std::string, std::string> Frame{"Frame", R"(
    <Node tag="frame"><Node part="panel" size="10 10">
      <Label part="title" name="_title" text="untitled"/><Node part="close" name="_close"/>
    </Node></Node>)"};

TEST_F(Scene, APrefabStandsInAnotherWithItsPartsChanged) {
    // Notice gives the part title the new name heading, and News then has to use that name.
    // Attributes on a Part replace the old ones, as the panel's size shows, and omit removes the
    // part.
    Start({Frame,
           {"Exit", R"(<Popup><Frame tag="exit">
                         <Part of="title" text="Leave?"/><Part of="close" omit="true"/>
                         <Part of="panel" name="_body" size="860 520"><Label name="_rows"/><Node name="_rows"/></Part>
                       </Frame></Popup>)"},
           {"Notice", R"(<Frame><Part of="title" part="heading" text="Notice"/></Frame>)"},
           {"News", R"(<Popup><Notice name="_body"><Part of="heading" text="News"/></Notice></Popup>)"}});
    KeptLog log;
    Popup& exit = Prefabs::Get().Make<Popup>("Exit", &loop->Root());
    EXPECT_EQ(exit._title->text, "Leave?");
    EXPECT_FALSE(exit._close);
    EXPECT_EQ(exit._body->Parent()->tag, "exit");
    EXPECT_EQ(exit._body->Area().Size(), (Vec2{860, 520}));
    // The rows added through the part follow the title it had, and close is gone.
    EXPECT_EQ(exit._body->Children(), (std::vector{&exit._title->GetNode(), &*exit._rows.at(0), &*exit._rows.at(1)}));
    EXPECT_FALSE(exit.GetNode().HasBox() || exit._body->Parent()->HasBox());

    Popup& news = Prefabs::Get().Make<Popup>("News", &loop->Root());
    EXPECT_EQ(news._title->text, "News");
    EXPECT_TRUE(news._close);

    // Copies are changed in the same way, also of a part alone, and their nodes are their own.
    Popup& copy = Prefabs::Get().Copy(exit);
    EXPECT_TRUE(copy._body->IsIn(copy.GetNode()) && copy._rows.at(1)->IsIn(*copy._body));
    EXPECT_EQ(Prefabs::Get().CopyNode(*exit._body, &loop->Root()).Children().size(), 3u);

    Prefabs::Get().Make("Frame", &loop->Root());  // nobody needs the names of its parts
    EXPECT_TRUE(log.Lines(LogLevel::Error).empty());
}

TEST_F(Scene, MistakesBetweenPrefabsAreTold) {
    // Kept from before Start, so that what is logged while the files are read counts too.
    KeptLog log;
    Start({Frame,
           {"shop/Frame", "<Node/>"},
           {"Ring", "<Node><Link/></Node>"},
           {"Link", R"(<Frame><Part of="titel"/><Part of="panel"><Frame/><Ring/></Part></Frame>)"}});
    Prefabs::Get().Make("Ring", &loop->Root());
    for (auto* part : {"shop/Frame.xml:1: Node: a second one named Frame", "Link.xml:1: Part: there is no part titel",
                       "Link.xml:1: Ring: a prefab cannot stand in itself"})
        EXPECT_TRUE(log.Has(part)) << part;
    // The circle of Ring and Link is told once. The Frame inside the panel is no mistake, since it
    // is Link that puts it there and not Frame itself.
    EXPECT_EQ(log.Lines(LogLevel::Error).size(), 3u);
}

TEST_F(Scene, WhatIsHeardWhileEnabledDoesNotAddUp) {
    Start();
    auto& listener = (new Node("listener", &loop->Root()))->Add(MakeComponent<Listener>());
    for (bool shown : {false, true, false, true}) {
        listener.GetNode().SetActive(shown);
        listener.bell.Raise();
    }
    EXPECT_EQ(listener.rings, 2);
}

TEST_F(Scene, MistakesInPrefabsAreToldWithFileAndLine) {
    // The line breaks put each mistake on its own line, and making Bad goes on past them, so one
    // run tells all four. Torn is never closed and must not keep Bad from being made.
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
    // The limit of 1 is used up by the coin that is still out.
    EXPECT_EQ(Pools::Get().Take("Coin", loop->Root(), 1), nullptr);
    EXPECT_TRUE(Pools::Get().Return(coin));
    EXPECT_FALSE(Pools::Get().Return(coin));
    EXPECT_FALSE(lease);
    EXPECT_EQ(Pools::Get().Take("Coin", loop->Root()), &coin);
    // The same coin is out again, but a lease belongs to one use and does not revive.
    EXPECT_FALSE(lease);
    Pools::Get().Return(coin);
    // A Ref follows the object itself, across its uses, until the pool destroys it after a long
    // idle time.
    Ref<Node> idle = coin;
    loop->Advance(75);
    EXPECT_FALSE(idle);
}

TEST_F(Scene, APooledObjectKeepsItsLeaseWhenTheOneItHangsOnGoesBack) {
    Start({{"Unit", "<Node><Label/></Node>"}, {"Spark", "<Label/>"}});
    Node& unit = *Pools::Get().Take("Unit", loop->Root());
    Lease<Label> label = unit.FindBelow<Label>();
    // Taken by itself, so it has a use of its own although it hangs on the unit.
    Ref<Label> spark = Pools::Get().Take("Spark", unit)->Find<Label>();
    Lease<Label> use = spark;
    Pools::Get().Return(unit);
    EXPECT_FALSE(label);
    EXPECT_TRUE(use == spark && Lease<Component>(use) == use);

    // The next use of the same object is another one.
    Pools::Get().Return(use->GetNode());
    // The Ref still reaches the object, but the lease from the earlier taking does not.
    Pools::Get().Take("Spark", unit);
    EXPECT_TRUE(use != spark && !Lease<Component>(use));
}

TEST_F(Scene, ACircleMeetsOnlyWhatItsNewLayerMeets) {
    Start();
    Triggers::Get().LetMeet(12, 10);
    Triggers::Get().LetMeet(11, 9);
    // All three overlap, so only the layers decide who meets.
    Circle &arrow = MakeCircle(12, {}), &enemy = MakeCircle(10, {}), &hero = MakeCircle(9, {});
    loop->Frame(GameLoop::FrameLength);
    arrow.SetLayer(11);
    loop->Frame(GameLoop::FrameLength);
    EXPECT_EQ(arrow.Inside(), std::vector{&hero});

    arrow.GetNode().Destroy();
    loop->Advance(.1);
    EXPECT_TRUE(enemy.Inside().empty() && hero.Inside().empty());
}

TEST_F(Scene, TheNextUseOfACircleGetsNoMeetingOfTheLastOne) {
    Start({{"Arrow", R"(<Circle layer="12"/>)"}});
    Triggers::Get().LetMeet(12, 10);
    MakeCircle(10, {});
    MakeCircle(10, {});
    Node& arrow = *Pools::Get().Take("Arrow", loop->Root());
    arrow.SetActive(true);

    int hits = 0;
    auto entered = arrow.Find<Circle>()->onEnter.Subscribe([&](Circle&) {
        ++hits;
        // This runs while meetings are being handed out. Both targets were touched in the same
        // step, so the second meeting is still due when the arrow goes back and is taken again. It
        // belongs to the finished use and must not arrive.
        Pools::Get().Return(arrow);
        // The pool hands out the same node, so arrow still refers to the one in use.
        Pools::Get().Take("Arrow", loop->Root())->SetPosition({20, 0});
        arrow.SetActive(true);
    });
    loop->Advance(.1);
    EXPECT_EQ(hits, 1);
}

TEST_F(Scene, CirclesMeetAlongTheirWay) {
    Start();
    Triggers::Get().LetMeet(12, 10);
    Circle &blow = MakeCircle(12, {0, 0}), &body = MakeCircle(10, {2, 0}), &friendly = MakeCircle(12, {2, 0});
    std::string met;
    // The friendly circle lies at the same spot but shares layer 12, which is not let meet itself;
    // meeting it would write the other word.
    auto entered = blow.onEnter.Subscribe([&](Circle& other) { met += &other == &body ? "enter " : "wrong "; });
    auto left = blow.onLeave.Subscribe([&](Circle&) { met += "leave "; });
    auto step = [&](Vec2 to) {
        blow.GetNode().SetPosition(to);
        loop->Frame(1 / 60.);
    };
    // Two radii of .25 touch at a distance of .5; here it is 1.
    step({1, 0});
    EXPECT_EQ(met, "");
    step({3, 0});  // past the body within one step
    EXPECT_EQ(met, "enter ");
    step({3, 0});
    EXPECT_EQ(met, "enter leave ");
    // A step of 17 counts as a placement, while the 2 from 1 to 3 counted as a way.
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
