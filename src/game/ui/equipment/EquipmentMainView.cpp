#include "game/ui/equipment/EquipmentMainView.h"

#include "app/events/InventoryEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/utility/GameMarks.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/EquipmentResolve.h"
#include "game/ui/equipment/EquipmentTable.h"
#include "game/ui/equipment/EquipmentWear.h"
#include "game/ui/equipment/strengthen/EquipUpgradeView.h"
#include "game/ui/main/CCYBar.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"
#include "varogame/MVC.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr const char* TextureArray[] = {"ui_equipment", "ui_equip_icon", "ui_equipment_effect"};

// The tabs stick out of the frame to the left.
constexpr float TabsWidth = 112;
constexpr Size FrameSize{1173, 638};
constexpr Size BoardSize{TabsWidth + FrameSize.width, FrameSize.height};
constexpr float PanelMargin = 23;
constexpr float BodyMargin = 12;
constexpr float MiddleY = BoardSize.height / 2;
constexpr float LeftPanelX = TabsWidth + PanelMargin + EquipmentWear::PanelSize.width / 2;
constexpr float RightPanelX = BoardSize.width - PanelMargin - EquipmentTable::PanelSize.width / 2;
constexpr float GapX =
    (LeftPanelX + EquipmentWear::PanelSize.width / 2 + RightPanelX - EquipmentTable::PanelSize.width / 2) / 2;
// Above the bag and the tabs, so that a panel at work can block touches on them.
constexpr int LeftViewZ = 1;
constexpr int TopMaskZ = 100;
} // namespace

void EquipmentMainView::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    _firstTab = args.empty() ? WearTab : *args.get<int>();
    Frame().setBackdrop("#equip_bg12.png");
    const Rect screen{{}, Director::size()};
    Frame().addChild(Sprite::create("#friend_bg4.png"), pinTo(screen, Anchor::Left));
    Frame().addChild(Sprite::create("#friend_bg6.png"), pinTo(screen, Anchor::Right));
    Frame().addChild(ColorRect::create(Palette::shade(0.36f)));
    const auto view = Node::create(BoardSize);
    const Rect body = PageFrame::body();
    Frame().addChild(fit(view, {body.width - 2 * BodyMargin, body.height}), pinTo(body, Anchor::Center));
    _view = view;
    Add(CCYBar::Create())->ShowType("equip");
    _topTouchMask = Add(ButtonFactory::touchFullScreenButton(), TopMaskZ);

    Listen<EquipmentChangeView>([this](const EquipmentChangeView& event) {
        _OnClickChange(event.index, event.params);
        if (_radioGroup) _radioGroup->setHighlightedByIndex(event.index);
    });
    Listen<EquipmentReload>([this] {
        if (_tableView) _tableView->Reload();
    });
    using Task = LoadTextureTask;
    Keep(MVC::receive<Task::Progress>(Task::Queue, [this](const auto& message) { OnFMessage_Progress(message); }));
    Keep(MVC::receive<Task::Complete>(Task::Queue, [this](const auto&) { OnFMessage_Complete(); }));
    _loadTask = Task::Create({std::begin(TextureArray), std::end(TextureArray)});
    _loadTask->Start();
    Globe::get<EquipModule>()->OpenSteelTips();
}

void EquipmentMainView::OnExitContext() {
    _loadTask.reset();
    PageView::OnExitContext();
    for (const std::string sheet : TextureArray) Pictures::removeSheet("plist/" + sheet);
    PropsIconCache::CleanUnusedTextures();
}

void EquipmentMainView::OnFMessage_Progress(const LoadTextureTask::Progress& message) {
    if (message.index == 1) _AddBoard();
}

void EquipmentMainView::OnFMessage_Complete() {
    _loadTask.reset();
    _topTouchMask->setEnabled(false);
    _OnClickChange(_firstTab);
    _radioGroup->setHighlightedByIndex(_firstTab);
}

void EquipmentMainView::_AddBoard() {
    const auto post = NineSlice::create("#equip_bg5.png", {42, 420});
    _view->addChild(post, Vec2{TabsWidth - 40, MiddleY});
    _view->addChild(NineSlice::create("#equip_bg6.png", FrameSize), Vec2{TabsWidth + FrameSize.width / 2, MiddleY});
    _view->addChild(NineSlice::create("#equip_bg3.png", EquipmentWear::PanelSize), Vec2{LeftPanelX, MiddleY});
    _view->addChild(NineSlice::create("#equip_bg3.png", EquipmentTable::PanelSize), Vec2{RightPanelX, MiddleY});
    for (const float y : {-190.f, 190.f}) _view->addChild(Sprite::create("#equip_bg7.png"), Vec2{GapX, MiddleY + y});
    _tableView = _view->addChild(EquipmentTable::Create(), Vec2{RightPanelX, MiddleY});
    const bool isEnhancingNew =
        !GameInfo::getClickIntensify() && !Globe::get<EquipModule>()->StrengthenArray().isEmpty();
    _radioGroup = _view->addChild(
        RadioGroupFactory::createEquipGroup([this](int index) { _OnClickChange(index); }, isEnhancingNew),
        Vec2{TabsWidth - 46, MiddleY});
}

void EquipmentMainView::_OnClickChange(int index, EquipData* params) {
    if (_leftView) _leftView->removeFromParent();
    if (!_tableView) return;
    _leftView = _CreateLeftView(index, params);
    checkRed(index);
}

std::shared_ptr<Node> EquipmentMainView::_CreateLeftView(int index, EquipData* params) {
    using EquipDefined::ViewMode;
    const auto show = [this](std::shared_ptr<Node> panel) {
        return _view->addChild(std::move(panel), Vec2{LeftPanelX, MiddleY}, LeftViewZ);
    };
    if (index == WearTab) {
        _tableView->SetMode(ViewMode::Free);
        return show(EquipmentWear::Create());
    }
    if (index == SalvageTab) {
        _tableView->SetMode(ViewMode::Damage);
        return show(EquipmentResolve::Create());
    }
    if (index != ForgeTab) return nullptr;
    _tableView->SetMode(ViewMode::Upgrade);
    const auto forge = EquipUpgradeView::Create();
    show(forge);
    Globe::get<EquipModule>()->StrengthenSelect(params);
    if (params) forge->SelectEquip({params});
    return forge;
}

void EquipmentMainView::checkRed(int index) {
    if (index != ForgeTab) return;
    Node& face = *_radioGroup->getRadioButtons()[index - 1]->getNormalNode();
    if (!face.childByName("red")) return;
    face.removeChildByName("red");
    GameInfo::setClickIntensify(true);
}

void EquipmentMainView::_Close() {
    PageView::_Close();
    EventManager::dispatchEvent(REMOVE_GUIDE_LAYER{});
}
