-- Every hero in each of the five grades, with one to five stars. The first three grades are paid in coins. Whoever comes
-- as more than a common hero has learnt more: his first skill is a finer one.
CREATE TEMP TABLE rank AS
  SELECT grade, star, 5 * (grade - 1) + star - 1 AS steps
  FROM (SELECT n AS grade FROM step WHERE n <= 5), (SELECT n AS star FROM step WHERE n <= 5);

INSERT INTO base_hero_ex
  SELECT heroId * 100 + grade * 10 + star, growth,
    CASE grade WHEN 1 THEN 2000 WHEN 2 THEN 10000 WHEN 3 THEN 60000 ELSE 0 END * (4 + star) / 5,
    CASE grade WHEN 4 THEN 300 WHEN 5 THEN 1200 ELSE 0 END * (4 + star) / 5,
    CASE WHEN grade >= 2 THEN skill1 + 100 ELSE skill1 END, CASE WHEN grade >= 3 THEN skill2 ELSE 0 END,
    CASE WHEN grade >= 5 THEN skill3 ELSE 0 END
  FROM make_hero, rank ORDER BY heroId, grade, star;

-- The price and the chance of the step that leads to this grade and star, and what a hero who leaves gives back. No
-- common hero fails. A diamond is worth four soul fragments, and so is each man who joins a young lord's hero for it.
INSERT INTO base_heroLevel
  SELECT grade, star, souls, min(1, 1.15 - 0.03 * steps), 5 + 4 * steps + steps * steps,
    CASE grade WHEN 5 THEN 10 + 5 * star ELSE 0 END, souls / 4, min(1, 1.1 - 0.02 * steps)
  FROM (SELECT *, CASE grade WHEN 1 THEN 20 * steps * (steps + 1) ELSE min(100 * steps + 100, 50 * steps + 400) END AS souls FROM rank)
  ORDER BY grade, star;

-- From level 28 on the medals of a few battles are worth one level more.
INSERT INTO base_heroExp SELECT n, min(100 + 20 * n * n, 15000 + 20 * n) FROM step;
