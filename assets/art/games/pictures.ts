import type { Picture } from '../kit/svg';

export const GAMES: Picture[] = [];
