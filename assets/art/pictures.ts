import { BRAND } from './brand/logos';
import { MIMI } from './companions/mimi';
import { ROSIE } from './companions/rosie';
import { ZIRU } from './companions/ziru';
import { GAMES } from './games/pictures';
import { PORTRAIT } from './wellness/portrait';

export const PICTURES = [...BRAND, ...ZIRU, ...MIMI, ...ROSIE, ...GAMES, PORTRAIT];
