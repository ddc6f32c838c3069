// The program's first file: it starts the page.
import { startPage } from './engine/run/start';

startPage();
