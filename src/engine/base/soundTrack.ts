// A tune that goes round. It is fetched whole when it is first heard: not every server sends parts of a file, which
// browsers ask for at each new round.
import { download } from './download';

export class Track {
  readonly audio = new Audio();
  private over = false;

  constructor(
    readonly url: string,
    onLost: () => void,
  ) {
    this.audio.loop = true;
    // At once as well: some browsers only remember a wish that comes with a gesture.
    this.play();
    download(() => fetchTune(url)).then(tune => this.begin(tune), onLost);
  }

  /** Also wakes what the browser held back. */
  play(): void {
    // The next gesture makes good what is refused now.
    if (this.audio.paused) this.audio.play().catch(() => {});
  }

  end(): void {
    this.over = true;
    this.audio.pause();
    URL.revokeObjectURL(this.audio.src);
  }

  private begin(tune: Blob): void {
    if (this.over) return;
    this.audio.src = URL.createObjectURL(tune);
    this.play();
  }
}

async function fetchTune(url: string): Promise<Blob> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${response.status} for ${url}`);
  return response.blob();
}
