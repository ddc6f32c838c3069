// Lists of yes and no as short texts: which places of a map the hero has seen.

export function encodeBits(list: ArrayLike<number>): string {
  let bytes = '';
  for (let start = 0; start < list.length; start += 8) {
    let byte = 0;
    for (let bit = 0; bit < 8; bit++) if (list[start + bit]) byte |= 1 << bit;
    bytes += String.fromCharCode(byte);
  }
  return btoa(bytes);
}

/** All zeros where the text says nothing readable. */
export function decodeBits(text: string, length: number): Uint8Array {
  const list = new Uint8Array(length);
  const bytes = readBase64(text);
  for (let place = 0; place < length; place++) list[place] = (bytes.charCodeAt(place >> 3) >> (place & 7)) & 1;
  return list;
}

function readBase64(text: string): string {
  try {
    return atob(text);
  } catch {
    return '';
  }
}
