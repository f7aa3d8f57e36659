#include "app/manager/data/PrivacyTexts.h"

#include "Settings.h"
#include "app/i18n/i18n.h"
#include "engine/Modules.h"
#include "varogame/RichLabel.h"

namespace DataManager {
namespace {

constexpr std::string_view Paragraphs[] = {
    "《星火乱斗》严格遵守法律法规，遵循以下隐私保护原则，为您提供安全、可靠的服务：",
    "1、安全可靠：我们以合理有效的技术和管理措施，防止您的信息泄露、损毁或丢失。",
    "2、自主选择：我们提供便利的选项，由您决定如何管理自己的个人信息。",
    "3、保护通信秘密：我们依法保护您的通信秘密。",
    "4、合理必要：我们只收集提供服务所必需的信息。",
    "5、清晰透明：我们用简明易懂的文字说明信息的处理方式。",
    "6、融入产品设计：我们在产品开发的各个环节都考虑隐私保护。",
    "本政策向您说明：我们收集哪些信息，如何使用和保存这些信息，以及您享有的权利。",
    "1. 我们收集的信息",
    "1.1 您提供的信息",
    "1.1.1 您在注册、登录或绑定账号时提供的信息，例如昵称、性别、手机号码和第三方账号标识。",
    "1.1.2 您在实名认证时提供的姓名和身份证号码。",
    "1.1.3 您在聊天、个性签名和意见反馈中填写的内容。",
    "1.2 我们在您使用服务时获取的信息，包括设备标识、登录记录、游戏记录和购买记录。",
    "1.3 只有在您允许后，我们才会使用麦克风进行语音聊天，或将图片保存到您的相册。",
    "2. 我们如何使用信息",
    "我们将这些信息用于提供和改进游戏服务、保障账号安全，以及履行法律规定的义务。",
    "3. 信息的共享",
    "登录、分享、语音、广告和统计功能由第三方提供，他们会获得实现相应功能所需的信息。",
    "4. 信息的保存",
    "我们只在提供服务所必需的期间内保存您的信息，法律另有规定的除外。",
    "5. 您的权利",
    "您可以通过设置中的意见反馈联系我们，要求查询、更正或删除您的个人信息。",
    "6. 未成年人保护",
    "未成年人应在监护人的同意和指导下使用我们的服务。",
    "我们可能适时修订本政策。条款发生变更时，我们会通过游戏内公告通知您。",
};

} // namespace

std::span<const std::string_view> privacyTexts() { return Paragraphs; }

void preloadPrivacyLabel(const std::function<void(int)>& callback) {
    PrivacyLabels& made = Modules::get<PrivacyLabels>();
    if (!made.labels.empty()) {
        if (callback) callback(std::size(Paragraphs));
        return;
    }
    for (const std::string_view paragraph : Paragraphs) {
        const auto label = RichLabel::create({.text = i18n::text(paragraph, {Settings::current().internationalName}),
                                              .fontSize = 18,
                                              .fontColor = {20, 40, 60},
                                              .maxWidth = 800});
        label->setAnchor(Anchor::TopLeft);
        made.height += label->height() + PrivacyLabels::Space;
        made.labels.push_back(label);
        if (callback) callback(1);
    }
}

const PrivacyLabels& privacyLabels() { return Modules::get<PrivacyLabels>(); }

} // namespace DataManager
