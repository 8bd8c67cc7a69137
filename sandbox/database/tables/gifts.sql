INSERT INTO base_gift_vip SELECT n, 10000 * n * n, 20000 * n * n, 20000 * n * n, 20 * n * n FROM step WHERE n <= 9;

-- Seven days of sign-in, thirty of logging in. Who has just come can build one or two things with what he finds, and has
-- no use for merit. On his second day his hero's next star waits for him.
INSERT INTO base_gift_sgin
  SELECT n, CASE n WHEN 2 THEN 0 ELSE 1000 * n * (n + 1) END,
         CASE n WHEN 1 THEN 50 WHEN 2 THEN 50 WHEN 3 THEN 50 WHEN 5 THEN 100 WHEN 7 THEN 200 ELSE 0 END,
         CASE WHEN n > 2 THEN 50 * n ELSE 0 END, CASE WHEN n > 1 THEN 60 * n ELSE 0 END
  FROM step WHERE n <= 7;
INSERT INTO base_gift_login SELECT n, 3000 * n, 5 * n FROM step WHERE n <= 30;

-- The last chests of a day are for who lives in his city. The first one is opened on the first evening: it spares nobody
-- the next battle.
INSERT INTO base_gift_activity
  SELECT n, 25 * n, 1000 * n * n * n * n, 5 * n * n, 3000 * n * n, 3000 * n * n FROM step WHERE n <= 4;
INSERT INTO base_gift_invite
  SELECT CASE n WHEN 1 THEN 1 WHEN 2 THEN 5 WHEN 3 THEN 10 ELSE 20 END, 10000 * n * n, 30 * n * n, 20 * n * n
  FROM step WHERE n <= 4;

-- For a lord who comes back after n days. Most amounts grow with the square of the lord's level.
INSERT INTO regress
  SELECT 20 + 10 * n, 20 + 10 * n, 10 + 5 * n, 5 + n, 1 + n / 3, 5 * n, 5 + n, 15023 + n % 3, 1 + n / 7
  FROM step WHERE n <= 60 ORDER BY n;

-- The client knows by itself what a lord learns who signs in: 50100 on the second day of a realm. All that lords learn
-- counts twenty times what its tables say, so that this is a part of a level.
UPDATE base_role_cfg SET Experience = 20 * Experience;
UPDATE base_mission_primary SET Experience = 20 * Experience;
UPDATE base_copy SET Experience = 20 * Experience;
