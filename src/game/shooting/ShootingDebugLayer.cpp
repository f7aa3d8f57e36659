#include "game/shooting/ShootingDebugLayer.h"

#include "engine/Director.h"
#include "game/shooting/ShootingBrawler.h"
#include "game/shooting/ShootingBullet.h"
#include "game/shooting/ShootingGun.h"
#include "game/shooting/ShootingTest.h"
#include "game/shooting/ShootingTestModule.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"
#include "varogame/UIButton.h"

struct ShootingDebugLayer::ValueRow {
    const char* title;
    float step;
    float (*get)(const ShootingTest& test);
    void (*set)(ShootingTest& test, float value);
};

namespace {
constexpr float RowX = 230, ButtonsX = 100, FirstRow = 50, RowPitch = 80;
constexpr const char* MinusFace = "#pb_tab_normal.png";
constexpr const char* PlusFace = "#pb_tab_selected.png";

ReadyText shortNumber(float value) { return fmt::format("{:.4g}", value); }

std::shared_ptr<UIButton> panelButton(const char* face, Size size, const LocalText& text, float fontSize,
                                      TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel(face, size, {.text = text, .size = fontSize});
    return button;
}

// A number with its two buttons. `change` returns the next number to show.
void addCounter(Node& panel, Vec2 place, float first, Size button, float reach,
                std::function<float(float shown, int direction)> change) {
    const auto number = panel.addChild(UIBMLabel::Create({.text = shortNumber(first), .font = NumberFont}),
                                       {.at = place, .scale = 0.5f});
    const auto shown = std::make_shared<float>(first);
    const auto press = [=](int direction) {
        *shown = change(*shown, direction);
        number->Set(shortNumber(*shown));
    };
    panel.addChild(panelButton(MinusFace, button, ReadyText("-"), 28, [=] { press(-1); }), place - Vec2{reach, 0});
    panel.addChild(panelButton(PlusFace, button, ReadyText("+"), 28, [=] { press(1); }), place + Vec2{reach, 0});
}

void addTitle(Node& panel, const char* title, float y) {
    panel.addChild(label(title, {20}, RowX - 126), {.at = Vec2{RowX - 120, y}, .anchor = Anchor::Right});
}
} // namespace

ShootingDebugLayer::ShootingDebugLayer(ShootingTest& test) : _test(test) {
    static const ValueRow rows[] = {
        {"子弹速度", 50, [](const ShootingTest& test) { return test.Bullet().Speed(); },
         [](ShootingTest& test, float value) { test.Bullet().SetSpeed(value); }},
        {"枪摇摆速度", 10, [](const ShootingTest& test) { return test.Gun().Speed(); },
         [](ShootingTest& test, float value) { test.Gun().SetSpeed(value); }},
        {"枪摇摆区域", 10, [](const ShootingTest& test) { return test.Gun().Space(); },
         [](ShootingTest& test, float value) { test.Gun().SetSpace(value); }},
        {"人物速度", 50, [](const ShootingTest& test) { return test.Brawler().Speed(); },
         [](ShootingTest& test, float value) { test.Brawler().SetSpeed(value); }},
        {"子弹加速度", 0.1f, [](const ShootingTest& test) { return test.Module().QuicklyRange(); },
         [](ShootingTest& test, float value) { test.Module().SetQuicklyRange(value); }},
    };
    float y = Director::size().height - FirstRow;
    for (const ValueRow& row : rows) {
        _AddValue(row, y);
        y -= RowPitch;
    }
    _AddBox(
        "人物碰撞区", y, [this] { return _test.Brawler().Body(); },
        [this](Size body) { _test.Brawler().SetBody(body); });
    _AddBox(
        "子弹碰撞区", y - RowPitch, [this] { return _test.Bullet().Body(); },
        [this](Size body) { _test.Bullet().SetBody(body); });
    _AddButtons(y - 2 * RowPitch);

    // The step comes when the key is released. A key that was already down before the panel opened doesn't count.
    setKeyHandler([this](const KeyEvent& event) {
        if (event.key != Key::Space) return false;
        if (std::exchange(_isSpaceDown, event.pressed) && !event.pressed) _OnClickNext();
        return true;
    });
}

// The row counts its shown number separately; a press changes the value that is currently in force.
void ShootingDebugLayer::_AddValue(const ValueRow& row, float y) {
    addTitle(*this, row.title, y);
    addCounter(*this, {RowX, y}, row.get(_test), {70, 50}, 75, [this, row](float shown, int direction) {
        const float next = shown + direction * row.step;
        if (next < 0) return shown;
        const float value = row.get(_test) + direction * row.step;
        if (value > 0) row.set(_test, value);
        return next;
    });
}

void ShootingDebugLayer::_AddBox(const char* title, float y, std::function<Size()> get, std::function<void(Size)> set) {
    constexpr float Step = 5, HeightOffset = 200;
    addTitle(*this, title, y);
    const auto addSide = [&](float x, float Size::*side) {
        addCounter(*this, {x, y}, get().*side, {50, 50}, 50, [=](float shown, int direction) {
            Size body = get();
            const float next = body.*side + direction * Step;
            if (next < 0) return shown;
            body.*side = next;
            set(body);
            return next;
        });
    };
    addSide(RowX, &Size::width);
    addSide(RowX + HeightOffset, &Size::height);
}

void ShootingDebugLayer::_AddButtons(float y) {
    constexpr Size Face{140, 50};
    constexpr float Pitch = 160;
    addChild(panelButton(MinusFace, Face, "停止", 28, [this] { _test.Module().SetCD(0); }), Vec2{ButtonsX, y});
    addChild(panelButton(MinusFace, Face, "暂停", 28, [this](UIButton& button) { _OnClickPause(button); }),
             {.at = Vec2{ButtonsX + Pitch, y}, .name = "pauseDuel"});
    addChild(panelButton(MinusFace, Face, "下一帧", 28, [this] { _OnClickNext(); }), Vec2{ButtonsX + 2 * Pitch, y});
    y -= RowPitch;
    addChild(panelButton(MinusFace, Face, _test.Module().IsMiss() ? "不允许命中" : "允许命中", 20,
                         [this](UIButton& button) { _OnClickMiss(button); }),
             Vec2{ButtonsX, y});
    _output = addChild(label("打印:", {28}), {.at = Vec2{ButtonsX + 90, y}, .anchor = Anchor::Left});
}

void ShootingDebugLayer::_OnClickPause(UIButton& button) {
    _isPause = !_isPause;
    button.setMyString(_isPause ? "继续" : "暂停");
}

void ShootingDebugLayer::_OnClickNext() { _test._NextFrame(ShootingDefined::Tick); }

void ShootingDebugLayer::_OnClickMiss(UIButton& button) {
    const bool isMiss = _test.Module().IsMiss();
    _test.Module().SetMiss(!isMiss);
    button.setMyString(isMiss ? "允许命中" : "不允许命中");
}

void ShootingDebugLayer::PrintDebug() {
    if (_delay > 0) {
        _output->setStringByKey("延迟: {1}", {shortNumber(_delay * ShootingDefined::Tick)});
    } else if (_quick > 0) {
        _output->setStringByKey("子弹临时提速至: {1}", {shortNumber(_quick)});
    }
    _delay = 0;
    _quick = 0;
}
