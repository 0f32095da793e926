import { cn } from '../look/cn';
import { Heading } from './Heading';
import type { FlaggedTextProps } from './textLook';

/** The small capitals above a group of rows or cards. */
export function SectionTitle({ className, ...rest }: FlaggedTextProps) {
  const look = 'px-1 text-xs uppercase leading-[18px] tracking-wider text-muted-foreground';
  return <Heading size="xs" {...rest} className={cn(look, className)} />;
}
