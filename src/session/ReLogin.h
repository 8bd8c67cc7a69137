#pragma once

class loginToCp;

/// Brings the running session to what the server says after a lost connection. False when the reply is not of this
/// player: nothing has changed then.
bool synLoginToCp(const loginToCp& login);
