-- Ten zones in three difficulties. A gate's place in the whole campaign decides how strong it is; its strength, in
-- percent, makes up for soldiers who suit the mercenaries well or badly. Leaders have more loot than others, from the
-- third zone on five times as much.
CREATE TEMP TABLE gate_place AS
  SELECT zone, gate, enemy1, enemy2, boss, difficulty,
    CASE WHEN zone < 3 THEN 3 * (zone - 1) + gate ELSE 9 * (zone - 3) + 8 + gate END + 12 * (difficulty - 1) AS power,
    CASE WHEN boss > 0 THEN min(5, 2 * zone - 1) ELSE 1 END AS loot
  FROM make_gate, (SELECT n AS difficulty FROM step WHERE n <= 3);

INSERT INTO base_boss
  SELECT zone * 1000 + difficulty * 100 + gate, boss, min(5, difficulty + zone / 4), 1 + (zone + gate) % 5,
    min(120, 5 + power), min(10, 1 + power / 12), min(10, 1 + power / 14), min(10, 1 + power / 16)
  FROM gate_place WHERE boss > 0 ORDER BY zone, difficulty, gate;

INSERT INTO base_copy
  SELECT zone, difficulty, gate, x, y, name,
    CASE WHEN boss > 0 THEN zone * 1000 + difficulty * 100 + gate ELSE 0 END, enemy1,
    (30 + 8 * power + power * power) * strength / CASE WHEN enemy1 % 1000 >= 460 THEN 3000 WHEN enemy1 % 1000 >= 400 THEN 600 ELSE 100 END,
    enemy2, CASE WHEN enemy2 > 0 THEN (10 + 5 * power + power * power / 2) * strength /
      CASE WHEN enemy2 % 1000 >= 460 THEN 500 ELSE 100 END ELSE 0 END,
    CASE WHEN gate > 0 THEN loot * (1000 + 300 * power) ELSE 0 END,
    CASE WHEN gate > 0 THEN loot * (50 + 20 * power * power) ELSE 0 END,
    CASE WHEN boss > 0 THEN 10 * power ELSE 0 END, CASE WHEN boss > 0 THEN 10000 WHEN gate > 0 THEN 2000 ELSE 0 END,
    desc, npc1, player1, npc2, player2, 'You have won. Today.', 'And tomorrow, if need be.', '', ''
  FROM make_gate NATURAL JOIN gate_place
  ORDER BY zone, difficulty, gate;
-- Who comes back for a harder fight doesn't stop to talk.
UPDATE base_copy SET NPC1 = '', Player1 = '', NPC2 = '', Player2 = '' WHERE Type > 1;

-- Mercenaries for a zone: three kinds for coins, the best for diamonds.
INSERT INTO base_lansquenet
  SELECT zone, difficulty, 122150, 40 + 5 * power + power * power, 200 + 60 * power,
    122140, 30 + 4 * power + power * power * 2 / 3, 300 + 80 * power,
    122130, 20 + 2 * power + power * power / 3, 500 + 120 * power,
    123050, 5 * (5 + power + power * power / 12), 5 + power / 2
  FROM gate_place WHERE gate = CASE zone WHEN 1 THEN 3 WHEN 2 THEN 5 ELSE 9 END ORDER BY zone, difficulty;
