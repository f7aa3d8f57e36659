// The paragraphs of the privacy policy, and the labels that the privacy dialog shows them in.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

class RichLabel;

struct PrivacyLabels {
    // Below each label.
    static constexpr float Space = 10;

    std::vector<std::shared_ptr<RichLabel>> labels; // anchored at their upper-left corners
    float height = 0;                               // of all, with their spaces
};

namespace DataManager {

std::span<const std::string_view> privacyTexts();
// Makes the labels once. The numbers given to `callback` add up to the number of paragraphs.
void preloadPrivacyLabel(const std::function<void(int count)>& callback = {});
const PrivacyLabels& privacyLabels();

} // namespace DataManager
