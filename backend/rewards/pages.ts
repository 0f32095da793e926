export const PAGE_SIZE = 30;

export const rowsBefore = (page: number) => (page - 1) * PAGE_SIZE;

export const pageOf = <Item>(items: Item[], page: number, total: number) => ({
  items,
  pagination: { page, per_page: PAGE_SIZE, total },
});
