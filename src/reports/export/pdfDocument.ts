import { countOf, dayCount } from '@/base/text';
import { NO_FIGURE, PREGNANCY } from '@/cycle/wording';
import { FLOWS } from '@/logging/periodLog/labels';
import { symptomPoint } from '../engine/clinicalSummary';
import { type HistoryRow, historyRows, measuredFigures } from '../figures';
import type { CycleReport, HealthMetrics, PDFExportOptions, SymptomStat } from '../types';
import { ANONYMOUS_USER } from '../wording';
import { html, type Markup } from './markup';
import { PDF_STYLE } from './pdfStyle';
import { reportDate } from './reportDate';

type PickText = <T>(en: T, hi: T) => T;

const LISTED_SYMPTOMS = 8;

/** The daily log stores its heaviest flow under a name of its own. */
const FLOW_LABELS = [...FLOWS, { value: 'disaster', en: 'Very heavy', hi: 'अत्यधिक' }];

const bullets = (points: string[]) =>
  points.length > 0 && html`<ul>${points.map((point) => html`<li>${point}</li>`)}</ul>`;

/** A card of names with their figures; nothing when there are none. */
function figureList(heading: string, lines: [name: string, figure: string][]) {
  const rows = lines.map(([name, figure]) => html`<div class="line"><span>${name}</span> <b>${figure}</b></div>`);
  return rows.length > 0 && html`<section><h2>${heading}</h2>${rows}</section>`;
}

function header(report: CycleReport, pick: PickText): Markup {
  const { user, reportingPeriod, pregnancy } = report;
  const rows = [
    [pick('Patient/User', 'नाम'), user.nickname || user.name || pick(ANONYMOUS_USER.en, ANONYMOUS_USER.hi)],
    ...(pregnancy ? [[pick('Status', 'स्थिति'), pick('Pregnant', 'गर्भवती')]] : []),
    [pick('Period', 'अवधि'), pick(reportingPeriod.label, reportingPeriod.labelHi)],
    [pick('Generated', 'तारीख'), reportDate(report)],
  ];
  return html`<header>
    <h1>Miravel Care</h1>
    <table>${rows.map(([label, value]) => html`<tr><th>${label}:</th><td>${value}</td></tr>`)}</table>
  </header>`;
}

function keyFigures(report: CycleReport, pick: PickText): Markup {
  const { dataQuality } = report;
  const { average, duration, spread } = measuredFigures(report);
  const inDays = (days: number | null, sign = '') =>
    days === null ? NO_FIGURE : html`${sign}${days} <small>${pick(days === 1 ? 'day' : 'days', 'दिन')}</small>`;
  const box = (value: Markup | string, caption: string) =>
    html`<div class="figure"><div class="value">${value}</div><div class="caption">${caption}</div></div>`;
  return html`<div class="figures">
    ${box(inDays(average), pick('Avg Cycle Length', 'औसत चक्र लंबाई'))}
    ${box(inDays(duration), pick('Avg Period Length', 'औसत पीरियड अवधि'))}
    ${box(inDays(spread, '±'), pick('Variability', 'चक्र भिन्नता (Std Dev)'))}
    ${box(pick(dataQuality.badge, dataQuality.badgeHi), pick('Data Quality', 'डेटा गुणवत्ता'))}
  </div>`;
}

function clinicalOverview({ doctorSummary: summary, symptoms }: CycleReport, withSymptoms: boolean, pick: PickText) {
  const withheld = withSymptoms ? [] : Object.values(symptomPoint(symptoms));
  const points = pick(summary.clinicalPoints, summary.clinicalPointsHi).filter((point) => !withheld.includes(point));
  const flags = bullets(pick(summary.redFlagsNoted, summary.redFlagsNotedHi));
  return html`<section class="clinical">
    <h2>${pick('Clinical Provider Overview', 'चिकित्सक परामर्श सारांश (Clinical Overview)')}</h2>
    <p>${pick(summary.chiefObservation, summary.chiefObservationHi)}</p>
    ${bullets(points)}
    ${flags && html`<div class="flags"><b>${pick('Clinical Notes to Review:', 'चिकित्सकीय ध्यान संकेत:')}</b>${flags}</div>`}
  </section>`;
}

function gapText(gap: HistoryRow['gap'], pick: PickText): string {
  if (gap === 'pregnancy') return pick(PREGNANCY.en, PREGNANCY.hi);
  return gap === null ? '-' : `${gap} ${pick('d', 'दिन')}`;
}

function flowText(flow: string, pick: PickText): string {
  const label = FLOW_LABELS.find(({ value }) => value === flow);
  return (label ? pick(label.en, label.hi) : String(flow)).toUpperCase();
}

/** A body of its own for each period, so that no page break parts it from its note. */
function periodRows({ entry, end, days, gap, flow }: HistoryRow, withNotes: boolean, pick: PickText): Markup {
  const note = withNotes && entry.notes;
  return html`<tbody>
    <tr>
      <td>${entry.startDate}</td>
      <td>${end ?? NO_FIGURE}</td>
      <td>${days === null ? NO_FIGURE : pick(dayCount(days), `${days} दिन`)}</td>
      <td>${gapText(gap, pick)}</td>
      <td>${flow === null ? NO_FIGURE : html`<span class="pill">${flowText(flow, pick)}</span>`}</td>
    </tr>
    ${note && html`<tr><td class="note" colspan="5"><b>${pick('Note', 'नोट')}:</b> ${note}</td></tr>`}
  </tbody>`;
}

function periodRecords(history: HistoryRow[], withNotes: boolean, pick: PickText) {
  if (history.length === 0) return false;
  const columns = pick(
    ['Start Date', 'End Date', 'Duration', 'Cycle Gap', 'Flow'],
    ['प्रारंभ तिथि', 'समाप्ति तिथि', 'अवधि', 'चक्र अंतराल', 'प्रवाह'],
  );
  return html`<section class="records">
    <h2>${pick('Period Log Records', 'मासिक धर्म इतिहास (Period History)')}</h2>
    <table>
      <thead><tr>${columns.map((column) => html`<th>${column}</th>`)}</tr></thead>
      ${history.map((row) => periodRows(row, withNotes, pick))}
    </table>
  </section>`;
}

function frequencies(heading: string, stats: SymptomStat[], pick: PickText) {
  return figureList(
    heading,
    stats
      .slice(0, LISTED_SYMPTOMS)
      .map(({ name, nameHi, count, percentageOfLogs }) => [
        pick(name, nameHi),
        `${pick(countOf(count, 'time'), `${count} बार`)} (${percentageOfLogs}%)`,
      ]),
  );
}

function dailyAverages(health: HealthMetrics, options: PDFExportOptions, pick: PickText) {
  const { averageWaterLiters: litres, averageSleepHours: hours } = health;
  const lines: [string, string][] = [];
  if (options.includeWater && litres) lines.push([pick('Water', 'पानी'), `${litres} ${pick('L', 'लीटर')}`]);
  if (options.includeSleep && hours) lines.push([pick('Sleep', 'नींद'), pick(countOf(hours, 'hour'), `${hours} घंटे`)]);
  return figureList(pick('Daily Averages', 'दैनिक औसत'), lines);
}

function disclaimer(pick: PickText): Markup {
  const text = pick(
    'This report is a data summary derived exclusively from user-entered logs in Miravel Care. It is intended for tracking and discussion with certified medical professionals. It does not provide medical diagnoses or treatment prescriptions.',
    'यह रिपोर्ट मिरावेल केयर ऐप में उपयोगकर्ता द्वारा दर्ज की गई प्रविष्टियों पर आधारित एक सारांश है। यह कोई नैदानिक निदान, चिकित्सा परामर्श या उपचार निर्धारण नहीं है।',
  );
  return html`<footer><b>${pick('Medical Disclaimer:', 'चिकित्सकीय अस्वीकरण:')}</b> ${text}</footer>`;
}

/** The page from which the PDF is printed. */
export function generatePDFHTML(report: CycleReport, options: PDFExportOptions = {}): string {
  const pick: PickText = (en, hi) => (options.language === 'hi' ? hi : en);
  const { includeDoctorSummary, includePeriodHistory, includeSymptomsAndMoods, includeNotes = false } = options;

  return html`<!DOCTYPE html>
<html lang="${pick('en', 'hi')}">
<head>
  <meta charset="UTF-8">
  <title>Miravel Care Health Report</title>
  ${PDF_STYLE}
</head>
<body>
  ${header(report, pick)}
  ${keyFigures(report, pick)}
  ${includeDoctorSummary !== false && clinicalOverview(report, includeSymptomsAndMoods !== false, pick)}
  ${includePeriodHistory !== false && periodRecords(historyRows(report), includeNotes, pick)}
  ${includeSymptomsAndMoods !== false && frequencies(pick('Reported Symptoms Frequency', 'लक्षण व शारीरिक पैटर्न'), report.symptoms, pick)}
  ${includeSymptomsAndMoods && frequencies(pick('Reported Moods', 'दर्ज मनोदशा'), report.moods, pick)}
  ${dailyAverages(report.healthMetrics, options, pick)}
  ${disclaimer(pick)}
</body>
</html>`.source;
}
