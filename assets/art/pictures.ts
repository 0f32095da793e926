import { BRAND } from './brand/logos';
import { MAKER_LOGO } from './brand/maker';
import { MIMI } from './companions/mimi';
import { ROSIE } from './companions/rosie';
import { ZIRU } from './companions/ziru';
import { GAMES } from './games/pictures';
import { PORTRAIT } from './wellness/portrait';

export const PICTURES = [...BRAND, MAKER_LOGO, ...ZIRU, ...MIMI, ...ROSIE, ...GAMES, PORTRAIT];
