#include "engine/physics/PhysicsWorld.h"

#include "engine/Director.h"
#include "engine/Modules.h"

namespace {

// The grid wraps round, so it serves a map of any size.
constexpr float CellSize = 256;
constexpr int CellsAcross = 64;

int cellOf(float coordinate) {
    constexpr float Limit = 1e6f;
    return static_cast<int>(std::floor(std::clamp(coordinate / CellSize, -Limit, Limit)));
}

uint32_t categoriesOf(const std::vector<PhysicsBody*>& bodies) {
    uint32_t categories = 0;
    for (const PhysicsBody* body : bodies) categories |= body->filter().category;
    return categories;
}

} // namespace

PhysicsWorld& PhysicsWorld::instance() { return Modules::lasting<PhysicsWorld>(); }

PhysicsWorld::PhysicsWorld()
    : _cells(CellsAcross * CellsAcross), _frame(Director::afterUpdate([this](float) { step(); })) {}

PhysicsWorld::~PhysicsWorld() {
    for (const Bodies* bodies : {&_movers, &_statics}) {
        for (PhysicsBody* body : *bodies) body->_id = body->_touches = 0;
    }
}

void PhysicsWorld::add(PhysicsBody& body) {
    body._id = ++_lastId;
    list(body, false);
}

void PhysicsWorld::remove(PhysicsBody& body) {
    unlist(body);
    body._id = 0;
    if (body._touches == 0 && !_stepping) return;
    auto held = std::static_pointer_cast<PhysicsBody>(body.weak_from_this().lock());
    auto owner = held && body._owner ? body._owner->weak_from_this().lock() : nullptr;
    if (owner) {
        _leavers.push_back({std::move(held), std::move(owner)});
    } else {
        forgetPairsOf(body);
    }
}

void PhysicsWorld::forgetPairsOf(const PhysicsBody& body) {
    for (std::vector<Pair>* pairs : {&_pairs, &_formerPairs}) {
        for (Pair& pair : *pairs) {
            if (pair.forgotten || (pair.a.body != &body && pair.b.body != &body)) continue;
            if (pair.begun) --pair.a.body->_touches, --pair.b.body->_touches;
            pair.begun = false;
            pair.forgotten = true;
        }
    }
}

void PhysicsWorld::list(PhysicsBody& body, bool inGrid) {
    Bodies& bodies = inGrid ? _statics : _movers;
    body._inGrid = inGrid;
    body._index = bodies.size();
    bodies.push_back(&body);
    if (inGrid) enterCells(body);
}

void PhysicsWorld::unlist(PhysicsBody& body) {
    Bodies& bodies = body._inGrid ? _statics : _movers;
    bodies.back()->_index = body._index;
    bodies[body._index] = bodies.back();
    bodies.pop_back();
    if (body._inGrid) leaveCells(body, body._bounds);
}

template <class Visit>
void PhysicsWorld::eachCell(const Bounds& bounds, Visit visit) {
    if (!(bounds.left <= bounds.right && bounds.bottom <= bounds.top)) return;
    const int left = cellOf(bounds.left);
    const int bottom = cellOf(bounds.bottom);
    const int right = std::min(cellOf(bounds.right), left + CellsAcross - 1);
    const int top = std::min(cellOf(bounds.top), bottom + CellsAcross - 1);
    for (int row = bottom; row <= top; ++row) {
        for (int column = left; column <= right; ++column) {
            visit(_cells[(row & (CellsAcross - 1)) * CellsAcross + (column & (CellsAcross - 1))]);
        }
    }
}

template <class Visit>
void PhysicsWorld::eachStaticNear(const Bounds& bounds, const PhysicsFilter& filter, Visit visit) {
    ++_visit;
    eachCell(bounds, [&](const Bodies& cell) {
        for (PhysicsBody* body : cell) {
            if (body->_lastVisit == _visit) continue;
            body->_lastVisit = _visit;
            if (filter.meets(body->_filter) && bounds.meets(body->_bounds)) visit(*body);
        }
    });
}

void PhysicsWorld::enterCells(PhysicsBody& body) {
    eachCell(body._bounds, [&](Bodies& cell) { cell.push_back(&body); });
}

void PhysicsWorld::leaveCells(PhysicsBody& body, const Bounds& bounds) {
    eachCell(bounds, [&](Bodies& cell) { std::erase(cell, &body); });
}

void PhysicsWorld::step() {
    if (_stepping) return;
    _stepping = true;
    followNodes();
    _pairs.swap(_formerPairs);
    findPairs();
    tellSeparations();
    tellBeginnings();
    _stepping = false;
    releaseLeavers();
}

// Backwards, because a body that changes lists is replaced by the last one.
void PhysicsWorld::followNodes() {
    PhysicsBody::Place place;
    for (size_t i = _statics.size(); i-- > 0;) {
        PhysicsBody& body = *_statics[i];
        if (!body._static) {
            unlist(body);
            list(body, false);
        } else if (const Bounds before = body._bounds; body.follow(place)) {
            leaveCells(body, before);
            enterCells(body);
        }
    }
    for (size_t i = _movers.size(); i-- > 0;) {
        PhysicsBody& body = *_movers[i];
        body.follow(place);
        if (!body._static) continue;
        unlist(body);
        list(body, true);
    }
}

// Most moving bodies meet either only moving ones or only static ones, like the two bodies of a bullet, and skip the
// other search.
void PhysicsWorld::findPairs() {
    const uint32_t moving = categoriesOf(_movers);
    const uint32_t still = categoriesOf(_statics);
    _sweep.clear();
    for (PhysicsBody* body : _movers) {
        if (body->_filter.mask & moving) _sweep.push_back({body->_bounds, body->_filter, body});
        if (body->_filter.mask & still) {
            eachStaticNear(body->_bounds, body->_filter, [&](PhysicsBody& other) { testPair(*body, other); });
        }
    }
    std::sort(_sweep.begin(), _sweep.end(),
              [](const Swept& a, const Swept& b) { return a.bounds.left < b.bounds.left; });
    const Swept* const end = _sweep.data() + _sweep.size();
    for (const Swept* one = _sweep.data(); one != end; ++one) {
        for (const Swept* other = one + 1; other != end && other->bounds.left <= one->bounds.right; ++other) {
            if (one->filter.meets(other->filter) && one->bounds.meets(other->bounds))
                testPair(*one->body, *other->body);
        }
    }
    std::sort(_pairs.begin(), _pairs.end());
}

void PhysicsWorld::testPair(PhysicsBody& first, PhysicsBody& second) {
    PhysicsBody& a = first._id < second._id ? first : second;
    PhysicsBody& b = first._id < second._id ? second : first;
    Pair pair{{a._id, &a}, {b._id, &b}};
    const auto former = std::lower_bound(_formerPairs.begin(), _formerPairs.end(), pair);
    const bool goesOn = former != _formerPairs.end() && !(pair < *former) && former->begun;
    if (!shapesOverlap(a.view(), b.view(), goesOn ? nullptr : &pair.manifold)) return;
    _pairs.push_back(goesOn ? *former : pair);
    if (goesOn) former->begun = false;
}

// Former pairs that are still marked as begun weren't found again in this step.
void PhysicsWorld::tellSeparations() {
    for (Pair& pair : _formerPairs) {
        if (!std::exchange(pair.begun, false)) continue;
        --pair.a.body->_touches;
        --pair.b.body->_touches;
        tell(Contact::Phase::Separate, pair);
    }
    _formerPairs.clear();
}

void PhysicsWorld::tellBeginnings() {
    for (Pair& pair : _pairs) {
        if (pair.begun || pair.forgotten || !pair.a.lasts() || !pair.b.lasts()) continue;
        if (!pair.a.body->_filter.meets(pair.b.body->_filter)) continue;
        pair.begun = true;
        ++pair.a.body->_touches;
        ++pair.b.body->_touches;
        tell(Contact::Phase::Begin, pair);
    }
    std::erase_if(_pairs, [](const Pair& pair) { return !pair.begun; });
}

void PhysicsWorld::tell(Contact::Phase phase, const Pair& pair) {
    const Manifold& manifold = pair.manifold;
    contacts.emit({phase, *pair.a.body, *pair.b.body, {manifold.points.data(), manifold.count}, manifold.normal});
}

// One by one, since freeing a node may remove further bodies. A body that is back in the world has an owner again.
void PhysicsWorld::releaseLeavers() {
    for (size_t i = _leavers.size(); i-- > 0;) {
        const PhysicsBody* body = _leavers[i].body.get();
        const auto isOver = [&](const Stay& stay) { return stay.body == body && !stay.lasts(); };
        const auto stillToSeparate = [&](const Pair& pair) { return pair.begun && (isOver(pair.a) || isOver(pair.b)); };
        if (body->_touches > 0 && std::any_of(_pairs.begin(), _pairs.end(), stillToSeparate)) continue;
        std::swap(_leavers[i], _leavers.back());
        const Leaver released = std::move(_leavers.back());
        _leavers.pop_back();
    }
}

void PhysicsWorld::query(const ShapeView& area, const Rect& box, const PhysicsFilter& filter,
                         const Physics::QueryCallback& callback) {
    const Bounds bounds{box.x, box.y, box.right(), box.top()};
    const size_t first = _hits.size();
    const auto test = [&](PhysicsBody& body) {
        if (shapesOverlap(area, body.view())) _hits.push_back({body._id, &body});
    };
    eachStaticNear(bounds, filter, test);
    PhysicsBody::Place place;
    for (PhysicsBody* body : _movers) {
        if (!filter.meets(body->_filter)) continue;
        body->follow(place);
        if (bounds.meets(body->_bounds)) test(*body);
    }
    std::sort(_hits.begin() + first, _hits.end(), [](const Stay& a, const Stay& b) { return a.id < b.id; });
    for (size_t i = first; i < _hits.size(); ++i) {
        if (_hits[i].lasts() && !callback(*_hits[i].body)) break;
    }
    _hits.resize(first);
}
