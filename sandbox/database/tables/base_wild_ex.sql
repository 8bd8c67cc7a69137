-- Farms and mines have one row: whoever takes them finds the last harvest there. The others have one for each band of
-- ten levels: the higher the band, the better the guards and what they guard. What they do can be told from the place:
-- in ruins they have catapults, in tombs there are mages, rebels shoot, and robbers ride. In the first band they have
-- clubs, and no shields; common ones in the second, too. Those who come second only run at their foes in the first camps
-- that a beginner meets; later they ride where the others shoot, and shoot where they ride.
-- Of the strong bands that beginners meet, only robbers hide diamonds.
-- Beginners find what helps them at once: heroes wear nothing yet, and hired men would lack beds.
INSERT INTO base_wild_ex VALUES (11001, 122130, 122150, 15000, 0, 0, 0, 0, 0, 0);
INSERT INTO base_wild_ex VALUES (12001, 121140, 121150, 15002, 0, 0, 0, 0, 0, 0);
INSERT INTO base_wild_ex
  SELECT Id * 1000 + 10 * band + 1,
    CASE kind WHEN 0 THEN 121150 WHEN 1 THEN 121120 WHEN 2 THEN 122140 ELSE 120130 END -
      CASE WHEN band <= (grade = 0) OR band >= 4 THEN 100 ELSE 0 END,
    CASE kind WHEN 0 THEN 121340 ELSE 1000 * (120 + kind % 3) +
      CASE WHEN band <= (grade = 1) THEN 150 WHEN kind = 3 THEN 140 ELSE 130 END -
      CASE WHEN band <= (grade = 0) OR band >= 7 THEN 100 ELSE 0 END END,
    CASE kind WHEN 0 THEN CASE WHEN band < 3 THEN 15018 ELSE 15000 END WHEN 1 THEN 15026 WHEN 2 THEN CASE WHEN band = 0 THEN 15000 ELSE 15023 END ELSE
      CASE WHEN band < 3 THEN 15014 ELSE 15002 END END, 15010, 15012,
    CASE WHEN grade = 0 OR band >= 3 THEN 0 ELSE CASE kind WHEN 0 THEN 15026 ELSE 15018 END END, CASE WHEN grade = 0 OR (grade = 1 AND band < 3 AND kind <> 3) THEN 0 ELSE 15013 END,
    CASE WHEN band < 3 THEN 0 ELSE 100 * ((band + kind) % 6) + 6 * min(band / 3, 3) + 2 * grade + 1 END, band >= 3
  FROM (SELECT Id, (Id - 21) % 4 AS kind, (Id - 21) / 4 AS grade FROM base_wild WHERE Type = 2),
    (SELECT n - 1 AS band FROM step WHERE n <= 12);

-- Lord Varn's own camp: bows and magic, and nobody who could stop a horse. Whoever storms it has his captain's chest,
-- and the drums that his men took from the robbers' tomb.
UPDATE base_wild_ex SET (SoldierId1, SoldierId2, PropId4, PropId5) = (127140, 127120, 15026, 15015) WHERE NewId / 1000 = 31;
