// Sharing the captured screen and web links, on phones. Without a link it is the player's invitation, without a
// picture the capture. A share that the host reports as done dispatches SHARE_SUCESS.
#pragma once

#include <string>
#include <string_view>

enum class SharePlatform { WeChat = 1, WeChatCircle = 2 };

// In the writable folder.
constexpr std::string_view ShareCaptureFile = "shareCaptureScreen.png";

// Only phones can. Screens offer no share elsewhere, and nothing that is paid for one.
bool canShare();

// To the photo album.
void saveShareScreenImage(std::string url = {}, std::string bgPath = {});
void shareQRImage(SharePlatform platformType, std::string url = {}, std::string bgPath = {});
// Without a title, both texts are one of the built-in pairs.
void shareWeb(std::string url = {}, std::string title = {}, std::string desc = {});
