#include "app/layer/setting/FeedbackLayer.h"

#include "app/layer/setting/FeedbackPage.h"
#include "game/ui/ViewRoute.h"

void FeedbackLayer::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    Add(std::make_shared<FeedbackPage>([] { ViewRoute::current().Cancel("FeedbackLayer"); }));
}
