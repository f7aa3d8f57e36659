// The choices of the debug menu: the language, and changes to the local player, which `sendDebugMsg` sends to the
// battle server.
#pragma once

#include <vector>

#include "varogame/RadioGroup.h"

class DebugModule {
public:
    static DebugModule& getInstance();

    // Forgets everything.
    void reset();

    static std::vector<RadioTab> getLangageRadiosArray();
    // The position in that list, from 1; 0 for any other language.
    int getLanguageIndex();
    // Another language than the present one restarts the application.
    void onChangeLanguage(int index);

    // Each switches its change on or off, and returns the value that the server would get.
    int onClickDeath() { return _death.flip(); }
    int onClickAddExp() { return _addExp.flip(); }
    int onClickAddGold() { return _addGold.flip(); }
    int onClickAddScore() { return _addScore.flip(); }

    bool isDeath() const { return _death.isOn(); }
    bool isAddExp() const { return _addExp.isOn(); }
    bool isAddGold() const { return _addGold.isOn(); }
    bool isAddScore() const { return _addScore.isOn(); }

    // These replace the usual amount. A change with another amount no longer counts as on.
    void setAddExp(int n) { _addExp.value = n; }
    void setAddGold(int n) { _addGold.value = n; }
    void setAddScore(int n) { _addScore.value = n; }

    void sendDebugMsg() const;

private:
    struct Change {
        static constexpr int Off = -1;

        int flip() { return value = isOn() ? Off : usual; }
        bool isOn() const { return value == usual; }

        int usual;
        int value = Off;
    };

    Change _death{1};
    Change _addExp{3000};
    Change _addGold{800};
    Change _addScore{80};
    int _langageType = 0;
};
