// An emitter of small fading pictures, described by a file (see docs/skeletons.md). It is created stopped.
#pragma once

#include "engine/Node.h"
#include "engine/Pictures.h"
#include "engine/Renderer.h"

class Particles : public Node {
public:
    // Never null: a missing or broken file is logged and gives a few white sparks.
    static std::shared_ptr<Particles> create(std::string_view file);

    explicit Particles(std::string_view file);

    // Starts from the beginning and removes the existing particles.
    void start();
    // No new particles appear; the existing ones live to their end.
    void stop() { _emitting = false; }
    bool isEmitting() const { return _emitting; }
    size_t particleCount() const { return _particles.size(); }

    struct Description;

protected:
    void animate(float dt) override;
    void draw(const DrawState& state) override;

private:
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        Vec2 birthplace; // of the emitter, in world space
        float age = 0;
        float life = 0;
        float spin = 0;
        float startSize = 0;
        float endSize = 0;
    };

    void emit(float dt);

    std::shared_ptr<const Description> _description;
    std::vector<Particle> _particles;
    bool _emitting = false;
    float _elapsed = 0;
    float _due = 0; // particles yet to be created, with the fraction
};
