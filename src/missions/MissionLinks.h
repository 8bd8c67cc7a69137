#pragma once

/// Leads to the place where a mission is fulfilled, by the link of its row. From another scene it first leads to the
/// right one; the next call goes on from there.
void followMissionLink(int link);
