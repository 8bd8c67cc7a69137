-- Each wonder lends its alliance one technology, and rewards those who hold it with mercenaries and dragon pieces.
INSERT INTO base_wonder_dat
  SELECT WonderId, id, Name, WonderName, NodeType, Land, 123030 + WonderId % 3 * 10,
    CASE NodeType WHEN 4 THEN 500 ELSE 200 END, 100 * (WonderId % 6) + CASE NodeType WHEN 4 THEN 23 ELSE 21 END, 1
  FROM base_wonder_loc JOIN base_AllianceTech ON id = 20000 + WonderId % 9;
