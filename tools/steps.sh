# step NAME COMMAND...: runs a long step, and says every half minute that it goes on.
step() {
  local name=$1 began=$SECONDS status=0
  shift
  echo "$name ..."
  while sleep 30 >/dev/null && kill -0 $$ 2>/dev/null; do echo "$name ... $((SECONDS - began)) s"; done &
  local clock=$!
  "$@" || status=$?
  kill "$clock"
  wait "$clock" 2>/dev/null || true
  return "$status"
}

# Ninja tells how long it has been building.
export NINJA_STATUS="[%f/%t, %e s] "
