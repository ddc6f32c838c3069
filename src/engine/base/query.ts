// The parameters of the page's address.

/** The query as it stands now; empty outside a page. */
export function pageQuery(): URLSearchParams {
  return new URLSearchParams(typeof location === 'undefined' ? '' : location.search);
}
