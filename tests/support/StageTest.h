// The fixture for whatever needs the engine but not the game: an empty running scene in a sandbox.
// VERBOSE=1 prints the whole log; PICTURES=folder keeps what `picture` takes.
#pragma once

#include <gtest/gtest.h>

#include "engine/Image.h"
#include "engine/Scene.h"
#include "tests/support/Driver.h"
#include "tests/support/Sandbox.h"

class StageTest : public testing::Test, public Driver {
protected:
    StageTest();

    Scene& scene() const { return *Director::runningScene(); }
    // Puts the node on the running scene.
    template <class T>
    std::shared_ptr<T> show(std::shared_ptr<T> node, const Placement& placement = {}) {
        return scene().addChild(std::move(node), placement);
    }
    // Begins again with an empty scene in a window of this size.
    void useScreen(Size pixels);

    // Saves <name>.png if pictures are asked for.
    void picture(const std::string& name);
    // Draws the screen, and returns the color at a point.
    Color colorAt(Vec2 point);

    // Whether a line of the log holds this piece.
    bool logged(std::string_view piece) const;
    const std::vector<std::string>& loggedErrors() const { return _errors; }

    void fail(const std::string& reason) override { ADD_FAILURE() << reason; }

    Sandbox _sandbox;

private:
    std::string _log;
    std::vector<std::string> _errors;
    Connection _logWatch;
};

// So that failures show values.
void PrintTo(Vec2 point, std::ostream* out);
void PrintTo(Size size, std::ostream* out);
void PrintTo(const Rect& rect, std::ostream* out);
void PrintTo(Color color, std::ostream* out);

// `EXPECT_TRUE(near(node->position(), {10, 20}));`
testing::AssertionResult near(Vec2 actual, Vec2 expected, float tolerance = 0.01f);
