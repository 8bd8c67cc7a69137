-- Each skill comes in three grades: 101 to 116, 201 to 216 and 301 to 316. The effects are in 1/10000.
-- Even the first lesson of a common hero can be felt in the next battle.
INSERT INTO base_skill
  SELECT grade * 100 + nr, grade, CASE grade WHEN 1 THEN name1 WHEN 2 THEN name2 ELSE name3 END, 1, 10,
    CASE WHEN nr < 15 THEN effect * (grade + 2) ELSE effect * grade END,
    CASE WHEN nr < 15 THEN effect ELSE effect * (grade + 1) / 4 END, 200 * grade * grade,
    grade * 100 + nr, effectType, desc
  FROM make_skill, (SELECT n AS grade FROM step WHERE n <= 3) ORDER BY grade, nr;
