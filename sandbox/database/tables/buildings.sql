-- The levels of all buildings. Costs grow faster than the square of the level, times a little slower. The first levels of
-- houses and camps cost so much that a new lord pays for one of them, and chooses.

CREATE TEMP TABLE level AS
  SELECT ID, n, grain, CAST(grain * ironShare AS INTEGER) AS iron, 25 * time * n * n / (25 + n) AS seconds
  FROM (SELECT *, max(cost * n * (n + 1) + cost * n * n * n / 50 + cost * n * n * n * n / 1000,
      CASE WHEN ID IN (10002, 10009) AND n > 1 THEN 1900 + 100 * n ELSE 0 END) AS grain
    FROM make_building, step);

-- In a young city builders and scholars get stronger. Then they begin something new as long as they are tired for about
-- half an hour at most. The first levels bring one building each to the town, just before it is needed.
INSERT INTO base_hall
  SELECT ID, n, grain, iron, seconds,
    CASE n WHEN 2 THEN 10007 WHEN 3 THEN 10002 WHEN 4 THEN 10004 WHEN 5 THEN 10008 WHEN 6 THEN 10012
      WHEN 10 THEN 10012 WHEN 12 THEN 10012 WHEN 14 THEN 10012 WHEN 16 THEN 10002 WHEN 18 THEN 10012
      WHEN 22 THEN 10012 WHEN 26 THEN 10012 WHEN 30 THEN 10002 ELSE 0 END,
    CASE n WHEN 6 THEN 10003 WHEN 7 THEN 10013 WHEN 10 THEN 10013
      WHEN 12 THEN 10013 WHEN 14 THEN 10013 WHEN 18 THEN 10013 WHEN 22 THEN 10013 WHEN 26 THEN 10013 ELSE 0 END,
    1000 + 250 * min(n, 4), 1000 + 250 * min(n, 4), 500 + 200 * n + 20 * n * n
  FROM level WHERE ID = 10000;
INSERT INTO base_storage SELECT ID, n, grain, iron, seconds, 20000 * n + 4000 * n * n FROM level WHERE ID = 10001;
INSERT INTO base_house
  SELECT ID, n, grain, iron, seconds, CASE n WHEN 1 THEN 120 ELSE 100 + 60 * n + 6 * n * n END FROM level WHERE ID = 10002;
INSERT INTO base_market
  SELECT ID, n, grain, iron, seconds, 5000 * n + 500 * n * n, 2500 * n + 250 * n * n FROM level WHERE ID = 10003;
INSERT INTO base_seminary SELECT ID, n, grain, iron, seconds FROM level WHERE ID = 10004;
INSERT INTO base_infirmary SELECT ID, n, grain, iron, seconds, min(100 * n, 4000 + 25 * n) FROM level WHERE ID = 10005;
INSERT INTO base_camp SELECT ID, n, grain, iron, seconds, CASE WHEN n < 10 THEN 300 * n ELSE 2500 + 50 * n END FROM level WHERE ID = 10009;
-- Already the first levels bring as much in an hour as a mission does.
INSERT INTO base_farmland
  SELECT ID, n, grain, iron, seconds, max(150 * n + 25 * n * n, 1625 + 550 * n) FROM level WHERE ID = 10012;
INSERT INTO base_smeltland
  SELECT ID, n, grain, iron, seconds, max(120 * n + 20 * n * n, 1300 + 440 * n) FROM level WHERE ID = 10013;

-- The plaza and the tavern have no levels. A razed wall is one of level 0.
INSERT INTO base_piaza VALUES (10006, 0, 0, 0, 0);
INSERT INTO base_tavern VALUES (10007, 0, 0, 0, 0);
INSERT INTO base_wall VALUES (10008, 0, 0, 0, 0, 0, 0, 0, 0);
INSERT INTO base_wall
  SELECT ID, n, grain, iron, seconds, 200 * n, 100 + 100 * n, 80 * n, 1000 * n + 100 * n * n FROM level WHERE ID = 10008;
