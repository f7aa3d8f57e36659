// The trees of screens that `ViewRoute` can build.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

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

// For a row: a screen whose constructor takes nothing and gives the row's key.
template <class Screen>
std::shared_ptr<ViewContext> routeScreen(std::string_view /*key*/) {
    return std::make_shared<Screen>();
}

// For a row: a context that only holds children.
std::shared_ptr<ViewContext> routeGroup(std::string_view key);

RouteTable gameRoutes();
// Has "MainView" with the developers' panel in the place of the main menu.
RouteTable developerRoutes();
