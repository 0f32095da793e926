import { html } from './markup';

export const PDF_STYLE = html`<style>
  @page { margin: 24px 0; }
  * { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact; }
  body {
    margin: 24px; background: #FFFFFF; color: #1F2937; overflow-wrap: anywhere;
    font: 13px/1.55 Roboto, "Helvetica Neue", Arial, "Noto Sans Devanagari", system-ui, sans-serif;
  }
  p, ul { margin: 0; }
  ul { margin-top: 6px; padding-left: 20px; }
  header {
    display: flex; justify-content: space-between; align-items: center; gap: 24px;
    padding-bottom: 12px; border-bottom: 2px solid #E11D48;
  }
  h1 { flex: none; margin: 0; color: #E11D48; font-size: 28px; }
  header table { font-size: 12px; }
  header th { padding-right: 8px; text-align: right; vertical-align: top; white-space: nowrap; }
  table { border-collapse: collapse; }
  .figures { display: flex; gap: 10px; margin-top: 16px; }
  .figure { flex: 1; padding: 12px 6px; border: 1px solid #FECDD3; border-radius: 10px; text-align: center; }
  .value { color: #E11D48; font-size: 22px; font-weight: 700; }
  .value small { font-size: 12px; font-weight: 400; }
  .caption { color: #4B5563; font-size: 11px; }
  section {
    margin-top: 14px; padding: 14px 16px; border: 1px solid #FFE4E6; border-radius: 10px; background: #FFF7F8;
    break-inside: avoid; -webkit-box-decoration-break: clone; box-decoration-break: clone;
  }
  section.records { break-inside: auto; }
  h2 { margin: 0 0 8px; color: #9F1239; font-size: 15px; break-after: avoid; }
  section.clinical { border-left: 4px solid #7C3AED; }
  .clinical h2 { color: #6D28D9; }
  .flags { margin-top: 10px; padding: 10px 12px; border-radius: 8px; background: #FEE2E2; color: #991B1B; }
  .records table { width: 100%; table-layout: fixed; font-size: 12px; }
  .records tbody { border-bottom: 1px solid #FFE4E6; break-inside: avoid; }
  .records th, .records td { padding: 6px 10px; text-align: left; }
  .records th { background: #FFE4E6; color: #9F1239; }
  .records .note { padding-top: 0; color: #4B5563; white-space: pre-wrap; }
  .pill { padding: 2px 9px; border-radius: 10px; background: #FFE4E6; color: #9F1239; font-size: 10px; font-weight: 700; }
  .line { display: flex; justify-content: space-between; gap: 16px; padding: 5px 0; }
  .line + .line { border-top: 1px dashed #FDA4AF; }
  .line b { flex: none; }
  footer {
    margin-top: 20px; padding-top: 10px; border-top: 1px solid #E5E7EB; break-inside: avoid;
    color: #8A919E; font-size: 10px; text-align: center;
  }
</style>`;
