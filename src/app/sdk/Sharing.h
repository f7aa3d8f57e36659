// Sharing the captured screen and web links, on phones. The default link is the player's invitation, the default
// picture the capture. SHARE_SUCESS is dispatched when the host reports a share as done.
#pragma once

#include <string>
#include <string_view>

enum class SharePlatform { WeChat = 1, WeChatCircle = 2 };

// In the writable folder.
constexpr std::string_view ShareCaptureFile = "shareCaptureScreen.png";

// Only phones can share. On other devices the screens offer no share, and no reward for one.
bool canShare();

// To the photo album.
void saveShareScreenImage(std::string url = {}, std::string bgPath = {});
void shareQRImage(SharePlatform platformType, std::string url = {}, std::string bgPath = {});
// Without a title, both texts are one of the built-in pairs.
void shareWeb(std::string url = {}, std::string title = {}, std::string desc = {});
