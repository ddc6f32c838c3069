// A tune that goes round without a gap. It is kept decoded, 12 MB a minute, and not left to a media element: phones let
// no page set the volume of one, nor start it without a gesture.
import { fetchBytes } from './assetTable';
import { download } from './download';

export class Track {
  /** Absent until the tune is here. */
  source?: AudioBufferSourceNode;
  private over = false;

  constructor(
    readonly url: string,
    private readonly output: AudioNode,
    onLost: () => void,
  ) {
    download(() => fetchBytes(url)).then(file => this.begin(file), onLost);
  }

  end(): void {
    this.over = true;
    this.source?.stop();
    this.source?.disconnect();
  }

  private async begin(file: ArrayBuffer): Promise<void> {
    if (this.over) return;
    const { context } = this.output;
    // What the browser can't read stays silent: it would be no better the next time.
    const buffer = await context.decodeAudioData(file).catch(() => undefined);
    if (!buffer || this.over) return;
    this.source = context.createBufferSource();
    this.source.buffer = buffer;
    this.source.loop = true;
    this.source.connect(this.output);
    this.source.start();
  }
}
