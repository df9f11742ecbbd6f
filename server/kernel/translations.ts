import { cn } from './languages/cn';
import { de } from './languages/de';
import { eg } from './languages/eg';
import { es } from './languages/es';
import { id } from './languages/id';
import { jp } from './languages/jp';
import { ko } from './languages/ko';
import { pt } from './languages/pt';
import { vi } from './languages/vi';
import type { Sentences } from './sentences';

export const translations: Record<string, Partial<Sentences>> = { ko, vi, jp, cn, es, id, eg, pt, de };
