/**
 * Lets a `.css` file be imported: whatever is taken from one has the type `any`.
 */
declare module '*.css';
