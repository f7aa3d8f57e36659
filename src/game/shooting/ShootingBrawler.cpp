#include "game/shooting/ShootingBrawler.h"

#include "app/utility/Sound.h"
#include "engine/skeleton/Skeleton.h"

namespace {
// From the feet to the lower edge of the box.
constexpr float BoxLift = 40;
constexpr int Weapon = 10003;
constexpr const char* WeaponName = "weapon";
constexpr int HighVoices[] = {100001, 100003, 100007, 100009, 100010, 100011, 100013, 100014};

// 0 where the target comes in, 1 where it has left.
float progressAt(float x) {
    constexpr float Beyond = ShootingBrawler::MaxWidth - ShootingBrawler::StartX;
    return 1 - (x + Beyond) / ShootingBrawler::MaxWidth;
}
} // namespace

void ShootingBrawler::Run::GoOn(size_t segments) {
    const bool isLast = index + 1 == segments;
    index = isLast ? 0 : index + 1;
    if (isLast || progressAt(x) >= 1) x = StartX;
}

void ShootingBrawler::Run::Step(const std::vector<ShootingLevelData::Segment>& path) {
    if (isDelay) {
        delay -= ShootingDefined::Tick;
        if (delay > 0) return;
        isDelay = false;
        GoOn(path.size());
    }
    const ShootingLevelData::Segment& segment = path[index];
    x -= segment.speed * ShootingDefined::Tick;
    if (progressAt(x) < segment.move) return;
    isDelay = segment.delay > 0;
    delay = segment.delay;
    if (!isDelay) GoOn(path.size());
}

void ShootingBrawler::Reset(const ShootingLevelData& level) {
    _pathArray = level.GetPathArray();
    _body = level.BrawlerBody();
    if (_brawlerId != level.EnemyId()) ShowModel(level.EnemyId());
    _weapon->setVisible(true);
    _run = {};
    _isRuning = true;
    setPosition({_run.x, StartY});
    Play("run", true);
}

std::shared_ptr<Skeleton> ShootingBrawler::CreateModel(int id) {
    const auto hero = Skeleton::create(fmt::format("spine/player/{}", id));
    hero->setScale(1.3f);
    hero->setSkin("normal");
    hero->setSkeletonScaleX(-1);
    hero->play("await", true);
    const auto weapon = hero->addChild(Skeleton::create(fmt::format("spine/weapon/{}", Weapon)),
                                       {.at = Vec2{10, 55}, .name = WeaponName});
    weapon->setSkin(fmt::format("skin_{}", Weapon));
    weapon->play("await", true);
    return hero;
}

void ShootingBrawler::ShowModel(int id) {
    removeAllChildren();
    _brawlerId = id;
    _hero = addChild(CreateModel(id));
    _weapon = _hero->childByName(WeaponName);
}

void ShootingBrawler::OnUpdate() {
    if (!_isRuning) return;
    const bool stood = _run.isDelay;
    _run.Step(_pathArray);
    setPosition({_run.x, StartY});
    if (stood != _run.isDelay) Play(_run.isDelay ? "await" : "run", true);
}

Rect ShootingBrawler::BoxAt(float x) const { return Rect::around({x, StartY + BoxLift + _body.height / 2}, _body); }

std::vector<Rect> ShootingBrawler::GetBoxArray(size_t count) const {
    std::vector<Rect> boxes;
    Run run = _run;
    for (size_t i = 0; i < count; ++i) {
        if (_isRuning) run.Step(_pathArray);
        boxes.push_back(BoxAt(run.x));
    }
    return boxes;
}

void ShootingBrawler::SetSpeed(float speed) {
    for (ShootingLevelData::Segment& segment : _pathArray) segment.speed = speed;
}

void ShootingBrawler::Play(std::string_view animation, bool loop) {
    _hero->setToSetupPose();
    _hero->play(animation, loop);
}

void ShootingBrawler::Dance() {
    if (!_hero) return;
    Play("dance_9006", true);
    _weapon->setVisible(false);
}

void ShootingBrawler::Dead() {
    _isRuning = false;
    if (!_hero) return;
    Play("dead", false);
    _weapon->setVisible(false);
    playEffect(std::ranges::count(HighVoices, _brawlerId) > 0 ? "music_cn/effect_death_0.wav"
                                                              : "music_cn/effect_death_1.wav");
}
