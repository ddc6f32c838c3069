// Sound files: samples as Ogg Vorbis, the same bytes for the same samples.
import { createOggEncoder } from 'wasm-media-encoders';
import { sampleRate } from './synth';

/** Quality runs from -1 to 10. */
export async function encodeOgg(samples: Float32Array, quality: number): Promise<Uint8Array> {
  const encoder = await createOggEncoder();
  // Left to itself the encoder draws the stream's number by chance.
  encoder.configure({ channels: 1, sampleRate, vbrQuality: quality, oggSerialNo: 1 });
  const parts = [encoder.encode([samples]).slice(), encoder.finalize().slice()];
  return new Uint8Array(Buffer.concat(parts));
}
