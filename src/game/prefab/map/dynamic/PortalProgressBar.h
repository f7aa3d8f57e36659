// The caption over a portal and the countdown after which the portal acts. The bar itself is never seen.
#pragma once

#include "engine/Node.h"
#include "engine/Signal.h"

class ProgressBar;

namespace portal {

class ProgressBar : public Node {
public:
    static constexpr float Duration = 0.3f;

    // `type` is the portal's trigger type.
    static std::shared_ptr<ProgressBar> Create(int type) { return std::make_shared<ProgressBar>(type); }

    explicit ProgressBar(int type);

    void Run();
    void Stop();

private:
    void _OnFinish();
    void awaitPartner();

    int _type;
    std::shared_ptr<::ProgressBar> _bar;
    Connection _refusal;
    Connection _arrival;
};

} // namespace portal
