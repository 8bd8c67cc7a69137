list(APPEND USES demo_player alliance city heroes)
set(COST 4)
