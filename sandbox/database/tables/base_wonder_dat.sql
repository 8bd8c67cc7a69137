-- Each wonder lends its alliance one technology, and rewards those who hold it with mercenaries and a piece of
-- equipment: the lion's in the land of snow, the dragon's in the green one, the eagle's in the desert.
INSERT INTO base_wonder_dat
  SELECT WonderId, id, Name, WonderName, NodeType, Land, 123030 + (WonderId + Land + 1) % 3 * 10,
    CASE NodeType WHEN 4 THEN 500 ELSE 200 END,
    100 * (WonderId % 6) + CASE Land WHEN 1 THEN 17 WHEN 2 THEN 23 ELSE 11 END - CASE NodeType WHEN 4 THEN 0 ELSE 2 END,
    1
  FROM base_wonder_loc JOIN base_AllianceTech ON id = 20000 + WonderId % 9;
