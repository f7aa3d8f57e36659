// The invitation to verify one's identity, with its reward. Its opener decides whether the verification can be put
// off: `AddClose` here gives the form and the notice a way out too.
#pragma once

#include "game/ui/dialog/real/RealNameStep.h"

class RealNameDialog : public RealNameStep {
public:
    // Failed attempts after which the form isn't offered any more.
    static constexpr int MostFailures = 3;

    static std::shared_ptr<RealNameDialog> Create() { return std::make_shared<RealNameDialog>(); }
    // Opens an invitation that can be put off.
    static void Offer();

    RealNameDialog();

private:
    void _OnClickAgree() override;
};
