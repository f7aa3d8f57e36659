// The implementation of engine/physics/Physics.h. Static bodies lie in a grid; the others are swept from left to right.
// All lists keep their memory, so a steady step allocates nothing.
#pragma once

#include "engine/physics/Physics.h"

class PhysicsWorld {
public:
    static PhysicsWorld& instance();

    PhysicsWorld();
    ~PhysicsWorld();

    void add(PhysicsBody& body);
    void remove(PhysicsBody& body);
    size_t bodyCount() const { return _movers.size() + _statics.size(); }

    void step();
    void query(const ShapeView& area, const Rect& box, const PhysicsFilter& filter,
               const Physics::QueryCallback& callback);

    Signal<const Contact&> contacts;

private:
    using Bounds = PhysicsBody::Bounds;
    using Bodies = std::vector<PhysicsBody*>;

    // One stay of a body in the world.
    struct Stay {
        uint64_t id;
        PhysicsBody* body;

        bool lasts() const { return body->_id == id; }
    };

    struct Pair {
        Stay a;
        Stay b;
        Manifold manifold;
        bool begun = false;
        bool forgotten = false; // a body was freed without notice

        bool operator<(const Pair& other) const { return a.id != other.a.id ? a.id < other.a.id : b.id < other.b.id; }
    };

    struct Swept {
        Bounds bounds;
        PhysicsFilter filter;
        PhysicsBody* body;
    };

    // Kept alive until its contacts have separated.
    struct Leaver {
        std::shared_ptr<PhysicsBody> body;
        std::shared_ptr<Node> owner;
    };

    void list(PhysicsBody& body, bool inGrid);
    void unlist(PhysicsBody& body);
    void forgetPairsOf(const PhysicsBody& body);
    void enterCells(PhysicsBody& body);
    void leaveCells(PhysicsBody& body, const Bounds& bounds);
    template <class Visit>
    void eachCell(const Bounds& bounds, Visit visit);
    template <class Visit>
    void eachStaticNear(const Bounds& bounds, const PhysicsFilter& filter, Visit visit);

    void followNodes();
    void findPairs();
    void testPair(PhysicsBody& first, PhysicsBody& second);
    void tellSeparations();
    void tellBeginnings();
    void tell(Contact::Phase phase, const Pair& pair);
    void releaseLeavers();

    Bodies _movers; // also static bodies before their first step
    Bodies _statics;
    std::vector<Bodies> _cells;
    std::vector<Swept> _sweep;
    std::vector<Pair> _pairs;
    std::vector<Pair> _formerPairs;
    std::vector<Leaver> _leavers;
    std::vector<Stay> _hits; // a stack: a query's callback may query
    uint64_t _lastId = 0;
    uint64_t _visit = 0;
    bool _stepping = false;
    Connection _frame;
};
