#include "session/Responser.h"

#include "session/pushes/Subjects.h"

Responser::Responser() {
    observeDiplomacy(this);
}
