#include "model/activities/Achievements.h"

void Achievements::saveFruition(int id, int type, GiftStatus status, int progress) {
    auto fruition = Fruition::create();
    fruition->setId(id);
    fruition->setType(type);
    fruition->setStatus(status);
    fruition->setProgress(progress);
    m_vecFruition.push_back(fruition);
}
