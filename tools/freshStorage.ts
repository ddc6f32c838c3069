// Files of page tests follow each other in one browser, and what one has stored is none of the next one's business.
localStorage.clear();
sessionStorage.clear();
