// The trees of screens that `ViewRoute` can build.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

class StackView;
class ViewContext;

struct RouteRow {
    std::string_view key;
    std::string_view parent; // an earlier row's key, or "Root"
    std::shared_ptr<ViewContext> (*create)(std::string_view key);
};

struct RouteTable {
    static constexpr std::string_view RootKey = "Root";

    std::vector<RouteRow> rows;
    std::vector<std::string_view> sheets; // loaded with the tree
};

// For a row: a screen whose constructor takes the row's key, or takes nothing and sets that key itself.
template <class Screen>
std::shared_ptr<ViewContext> routeScreen([[maybe_unused]] std::string_view key) {
    if constexpr (std::is_default_constructible_v<Screen>) {
        return std::make_shared<Screen>();
    } else {
        return std::make_shared<Screen>(key);
    }
}

// For a row: a context that only holds children.
std::shared_ptr<ViewContext> routeGroup(std::string_view key);

// For a row: a page of the first generation's kind, which `G_ViewManager` stacks. The route leaves this key again at
// once, so that it can be entered again.
std::shared_ptr<ViewContext> routeOpener(std::string_view key, std::shared_ptr<StackView> (*create)());
template <class Page>
std::shared_ptr<ViewContext> routeStacked(std::string_view key) {
    return routeOpener(key, []() -> std::shared_ptr<StackView> { return std::make_shared<Page>(); });
}

RouteTable gameRoutes();
// The same screens without the hub, for the first generation's lobby.
RouteTable classicRoutes();
// Has "MainView" with the developers' panel in the place of the main menu.
RouteTable developerRoutes();
