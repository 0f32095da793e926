export function useBackgroundServices(_isPartner: boolean): void {}
