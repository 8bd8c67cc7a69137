#pragma once

class Responser;

// What arrives unasked, a function for each subject. It observes the subject's notifications for the session.

/// Wars and truces between lords.
void observeDiplomacy(Responser* session);
