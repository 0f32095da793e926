// Of the browser only, where a reload opens the page's address once more.

let launchAddress: string | undefined;

/**
 * The address that the page was opened with. What a path or a query says, such as a friend's code, is followed once, so
 * it is taken out of the address; a name behind "#" may stay.
 */
export function takeLaunchAddress(): string {
  if (launchAddress === undefined) {
    launchAddress = location.href;
    history.replaceState(history.state, '', `/${location.hash}`);
  }
  return launchAddress;
}
