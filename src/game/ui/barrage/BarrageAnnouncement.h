// A strip through which announcements about the first top-up's gifts roll, one at a time. Its owner chooses the form,
// and hands in the names, at the start and whenever `GC_FIRSTEXCHANGE_GETNAMELIST` brings new ones.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Node.h"

class BarrageAnnouncement : public Node {
public:
    enum class BarrageType {
        COMMON,      // the gifts of the first days
        PAYFIRSTONE, // the starter gift
    };
    static constexpr Size UsualStrip{300, 50};

    static std::shared_ptr<BarrageAnnouncement> Create(Size strip = UsualStrip) {
        return std::make_shared<BarrageAnnouncement>(strip);
    }
    explicit BarrageAnnouncement(Size strip);

    void _SetShowArray(std::vector<std::string> names) { _names = std::move(names); }
    void _setBarrageType(BarrageType type) { _type = type; }
    // Called whenever an announcement has left the strip.
    void CallbackFun(std::function<void()> callback) { _callback = std::move(callback); }

private:
    void _ShowNext();
    std::string _TextFor(const std::string& name) const;

    std::vector<std::string> _names; // shown from the last to the first
    BarrageType _type = BarrageType::COMMON;
    std::function<void()> _callback;
    std::shared_ptr<Node> _strip;
    Weak<Node> _rolling;
};
