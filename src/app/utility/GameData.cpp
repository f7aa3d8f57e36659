#include "app/utility/GameData.h"

#include "engine/Director.h"
#include "engine/Modules.h"
#include "framework/GameState.h"

namespace GameData {
namespace {

struct State {
    std::optional<Json> values;
    // While a change waits for the end of the frame.
    Connection saving;

    ~State() { save(); }
    void save() {
        if (saving.connected()) GameState::save(*values);
        saving.disconnect();
    }
};
State& state() { return Modules::get<State>(); }

} // namespace

Json& gameData() {
    if (!state().values) reload();
    return *state().values;
}

void reload() {
    saveNow();
    state().values = GameState::load().value_or(Json::object());
}

const Json& stored(std::string_view key) { return gameData()[key]; }

const Json& storedOr(std::string_view key, Json fallback) {
    if (!gameData().has(key)) gameData().set(key, std::move(fallback));
    return stored(key);
}

void store(std::string_view key, Json value) {
    gameData().set(key, std::move(value));
    if (!state().saving.connected()) state().saving = Director::afterUpdate([](float) { saveNow(); });
}

void saveNow() { state().save(); }

} // namespace GameData
