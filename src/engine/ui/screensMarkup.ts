// The pieces of which the menu screens are made, as HTML. `data-layout` names what the layout may move, `data-field`
// the text of the configuration that an element shows.
import { escapeHtml } from '../base/html';
import { screensConfig } from './screensConfig';
import { artUrl, iconHtml, uiText } from './uiText';

type Texts<K extends string> = Readonly<Record<K, string>>;

/** A button of a screen's row. */
export interface ScreenButton {
  readonly action: string;
  /** A source text. */
  readonly label: string;
  /** Where the configuration holds the label. */
  readonly field: string;
  /** A pixel-art key. */
  readonly icon?: string;
  readonly danger?: boolean;
}

/** An element that shows this text of the section. */
export function textHtml<K extends string>(section: Texts<K>, field: K, tag = 'span', attributes = ''): string {
  return `<${tag} data-field="${field}" ${attributes}>${uiText(section[field])}</${tag}>`;
}

export function headingHtml<K extends string>(section: Texts<K>, field: K, classes = ''): string {
  return textHtml(section, field, 'h2', `data-layout="heading" class="${classes}"`);
}

/** The picture of a screen; nothing for a key without one. */
export function screenPictureHtml(key: string, attributes = ''): string {
  const url = artUrl(key);
  return url && `<img data-layout="image" src="${escapeHtml(url)}" alt="" ${attributes}>`;
}

/** A button whose label is this text of the section. */
export function screenButton<K extends string>(section: Texts<K>, action: string, field: K): ScreenButton {
  return { action, label: section[field], field };
}

export function buttonHtml({ action, label, field, icon = '', danger = false }: ScreenButton): string {
  const soon = action.endsWith('-soon');
  const classes = [icon && 'has-icon', danger && 'danger', soon && 'soon'].filter(Boolean).join(' ');
  const picture = artUrl(icon) && iconHtml(icon);
  return `<button type="button" data-action="${escapeHtml(action)}" class="${classes}" ${soon ? soonTip(action) : ''}>
    ${picture}<span data-field="${field}">${uiText(label)}</span>${
      soon ? textHtml(screensConfig.title, 'comingSoon', 'small', 'class="soon-tag"') : ''
    }</button>`;
}

function soonTip(action: string): string {
  const { communitySoonInfo, editorSoonInfo } = screensConfig.title;
  return `title="${uiText(action === 'community-soon' ? communitySoonInfo : editorSoonInfo)}"`;
}
