-- What is sold, and for how much, differs from one language area to the next.
INSERT INTO goods SELECT id, price, count, addition FROM make_goods WHERE language = (SELECT language FROM make_build);
