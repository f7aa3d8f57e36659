#include "game/esc/ElementFactory.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/esc/elements/BulletRecords.h"
#include "tests/support/MatchTest.h"

namespace {

using namespace G_SlotUtility;
using Type = G_ELEMENT_TYPES;

struct Probe : BaseElement {
    Probe() : BaseElement("Probe") {}
    void OnUpdate(float, float) override {
        ++updates;
        RunCallback(onUpdate);
    }
    void OnUpdateState(AllStateIndex state, bool enable) override { states.emplace_back(state, enable); }
    void _OnExit() override { ++exits; }

    int updates = 0;
    int exits = 0;
    std::function<void()> onUpdate;
    std::vector<std::pair<AllStateIndex, bool>> states;
};

struct Quitter : BaseElement {
    Quitter() : BaseElement("Quitter") {}
    void AddElementCompoent(component::Element&) override { Destroy(); }
};

class ElementTest : public MatchTest {
protected:
    ElementTest() {
        for (Type type : {Type::BuffEffect, Type::Touch, Type::Tail, Type::BulletB, Type::Laser, Type::Clip,
                          Type::LoadingBullet, Type::GuideIcon}) {
            ElementFactory::AddRows({{type, ElementRow::AnyKind, 0, MakeElement<Probe>}});
        }
        ElementFactory::AddRows({{Type::BuffEffect, 5, 2, MakeElement<Probe>},
                                 {Type::BuffEffect, element::BuffEffect::Root, 0, MakeElement<Probe>},
                                 {Type::HpBar, element::DungeonMode, 2, MakeElement<Probe>},
                                 {Type::Expression, ElementRow::AnyKind, 0, MakeElement<Quitter>}});
    }

    std::shared_ptr<Probe> add(const ElementData& data) {
        return std::static_pointer_cast<Probe>(AddElement(data, slot)->prefab->shared_from_this());
    }
    std::shared_ptr<Probe> addBuff(int id) { return add(element::BuffEffect{.id = id}); }

    std::shared_ptr<TestPrefab> owner = spawn();
    component::Slot& slot = owner->AddComponent<component::Slot>(
        owner.get(), std::initializer_list<Type>{Type::BuffEffect, Type::Touch, Type::Warn, Type::Bullet, Type::Laser,
                                                 Type::Clip, Type::LoadingBullet, Type::HpBar, Type::Expression});
};

TEST_F(ElementTest, AnElementHangsUnderItsOwnerAtTheHeightOfItsRow) {
    const auto plain = addBuff(4), special = addBuff(5);

    EXPECT_EQ(special->parent(), owner.get());
    EXPECT_EQ(plain->z(), 0);
    EXPECT_EQ(special->z(), 2);
    EXPECT_EQ(special->ElementC().id, 1);
    EXPECT_EQ(&special->Owner(), &owner->Entity());
    EXPECT_EQ(GetSlotEntity(special->ElementC()), &owner->Entity());
    EXPECT_EQ(GetElement(slot, Type::BuffEffect), plain.get());
    EXPECT_EQ(GetElementCByElement(plain->ElementC(), Type::BuffEffect, 5), &special->ElementC());
    EXPECT_EQ(GetElement(slot, Type::BuffEffect, 6), nullptr);
}

TEST_F(ElementTest, TheFactoryAdjustsItsOwnCopyOfARecord) {
    const ElementData laser = element::Laser{.speedRad = 180};

    EXPECT_FLOAT_EQ(add(laser)->Data<element::Laser>().speedRad, Pi);
    EXPECT_EQ(laser.As<element::Laser>()->speedRad, 180);
    EXPECT_EQ(add(element::Clip{120})->Data<element::Clip>().pos, 112);
    EXPECT_EQ(add(element::LoadingBullet{120})->Data<element::LoadingBullet>().pos, 175);
    EXPECT_EQ(add(element::Tail{})->ElementC().type, Type::Warn);
    EXPECT_EQ(add(element::BulletB{})->ElementC().type, Type::Bullet);
}

TEST_F(ElementTest, ARecordThatMakesNothingLeavesNoTrace) {
    const std::pair<ElementData, const char*> cases[] = {
        {Type::Locking, "CreateElement(data) fail! type: 16"},
        {static_cast<Type>(999), "CreateElement(data) fail! type: 999"},
        {element::HpBar{.mode = 4}, "(element == nil)"},
        {element::Warn{.id = 9}, "CreateWarn error! id: 9"},
        {Type::Clip, "(element == nil)"},
        {Type::GuideIcon, "(TestPrefab not defined element type: 40)"},
    };
    for (const auto& [data, line] : cases) {
        EXPECT_EQ(AddElement(data, slot), nullptr);
        EXPECT_TRUE(logged(line)) << line;
    }
    EXPECT_TRUE(owner->children().empty());
    EXPECT_EQ(EntityManager::EntityCount(), 1u);

    AddAllElementByData({Type::Box, Type::Touch}, slot);
    EXPECT_EQ(GetElementComponent(slot, Type::Touch)->id, 0);
}

TEST_F(ElementTest, OnlyAStackingRecordReusesTheElementOfItsId) {
    const element::BuffEffect stacking{.id = 7, .stack = G_ELEMENT_STACKS::STACK};
    addBuff(6);
    const auto first = add(stacking);

    EXPECT_EQ(AddElement(stacking, slot), nullptr);
    EXPECT_EQ(first->StackCount(), 2);
    EXPECT_NE(add(element::BuffEffect{.id = 7, .stack = G_ELEMENT_STACKS::REPLACE}), first);
    EXPECT_EQ(owner->children().size(), 3u);
}

TEST_F(ElementTest, AWalkSurvivesWhateverTheElementsDo) {
    const auto a = addBuff(1), b = addBuff(2), asleep = addBuff(3), d = addBuff(4);
    asleep->ElementC().sleeping = true;
    a->onUpdate = [&] {
        RemoveElement(a->ElementC());
        b->Destroy();
        for (int i = 0; i < 40; ++i) addBuff(9);
    };

    EachUpdate(slot, 0, 0);

    EXPECT_EQ((std::vector{a->updates, b->updates, asleep->updates, d->updates}), (std::vector{1, 0, 0, 1}));
    EXPECT_EQ(GetElement(slot, Type::BuffEffect), asleep.get());
    EXPECT_FALSE(RemoveElement(a->ElementC()));
    EXPECT_EQ(a->exits, 1);
    EXPECT_EQ(AddElement(Type::Expression, slot), nullptr);
    EXPECT_EQ(GetElement(slot, Type::Expression), nullptr);
}

TEST_F(ElementTest, ADestroyedSlotIsEmptyAndTakesNothing) {
    const auto buff = addBuff(1), touch = add(Type::Touch);
    RemoveElementArray(slot, Type::BuffEffect);
    EXPECT_EQ(buff->exits, 1);
    EXPECT_EQ(touch->exits, 0);
    addBuff(2);

    DestorySlot(slot);

    EXPECT_EQ(EntityManager::EntityCount(), 1u);
    EXPECT_EQ(AddElement(Type::Touch, slot), nullptr);
    EXPECT_EQ(GetElement(slot, Type::Touch), nullptr);
    EXPECT_TRUE(logged("GetElementComponent() fail! (nil not defined element type: 26)"));
}

TEST_F(ElementTest, ElementsEndOnceWithTheirOwnerPlacedOrNot) {
    const auto placed = addBuff(1);
    const auto unplaced = std::make_shared<TestPrefab>();
    auto& other = unplaced->AddComponent<component::Slot>(unplaced.get());
    other.Declare({Type::Touch});
    const auto* touch = static_cast<Probe*>(AddElement(Type::Touch, other)->prefab);

    owner->Destroy();
    unplaced->Destroy();

    EXPECT_EQ(placed->exits, 1);
    EXPECT_EQ(touch->exits, 1);
    EXPECT_EQ(AddElement(Type::Touch, slot), nullptr);
    EXPECT_EQ(EntityManager::EntityCount(), 0u);
}

TEST_F(ElementTest, AFadeSetsTheSlotsOpacityAtOnce) {
    const auto buff = addBuff(1);
    RunFadeTo(slot, 0.3f, 0);
    EXPECT_EQ(slot.opacity, 0);
    EXPECT_EQ(buff->opacity(), 255);
    wait(0.4f);
    EXPECT_EQ(buff->opacity(), 0);
}

TEST_F(ElementTest, StatesReachTheOwnerFirstThenTheElementsThatAsked) {
    using enum AllStateIndex;
    auto& sender = owner->AddComponent<component::StateSender>();
    const auto deaf = addBuff(1), listener = addBuff(2);
    listener->ElementC().stateUpdate = true;
    // The prop thrower removes the components of its entity but goes on listening.
    EntityManager::RemoveAllComponent(listener->Entity());
    frames();
    sender.SetCallFunc([&](AllStateIndex state, bool) {
        if (state == Dead) sender.CleanState(Move);
    });

    sender.Push(Attack);
    sender.Push(Attack);
    sender.Push(Attack, true);
    sender.CleanState(Hide);
    sender.CleanState(Hide);
    sender.SetState(ViewHide, true);
    sender.Push(ViewHide);
    sender.Push(Dead);
    sender.StopDispatch();
    sender.Push(Jump);

    const decltype(Probe::states) expected{{Attack, true}, {Attack, true}, {Hide, false}, {Move, false}, {Dead, true}};
    EXPECT_EQ(listener->states, expected);
    EXPECT_TRUE(deaf->states.empty());
    EXPECT_TRUE(sender.HasState(Jump));
    sender.CleanAllState();
    EXPECT_FALSE(sender.HasState(Jump));
}

} // namespace
