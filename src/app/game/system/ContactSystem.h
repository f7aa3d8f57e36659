// Tells the match which bodies touch, as the events of ClassicContactEvents.h. The map layer owns one.
#pragma once

#include "engine/Signal.h"

struct Contact;

namespace classic {

class ContactSystem {
public:
    ContactSystem();

    void Clean();

private:
    Connection _contacts;
};

} // namespace classic
