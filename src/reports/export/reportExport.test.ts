import { fakeFiles } from '@test/device/files';
import { SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { assembleReport } from '../engine/assembleReport';
import { buildReportContext } from '../engine/reportContext';
import type { CycleReport, PDFExportOptions } from '../types';
import { generateCSVString } from './csvText';
import { generatePDFHTML } from './pdfDocument';
import { exportAndShareCSVReport } from './reportExport';
import { generateAndSharePDFReport, generatePDFReportFile } from './reportFiles';

const NOW = new Date('2025-03-04T23:30:00Z');
const PERIODS = samplePeriods('2025-02-20', 2).map((period) => ({ ...period, notes: 'private' }));
const DAYS = sampleDays('2025-03-01', 5);

function reportOn(periods: PeriodLog[], days = DAYS, name = 'Asha'): CycleReport {
  return assembleReport(buildReportContext({ ...SAMPLE_PROFILE, name }, periods, days, '6m', undefined, NOW), {}, NOW);
}

/** A period as a doctored backup could bring it in. */
const restored = (text: string): PeriodLog =>
  JSON.parse(JSON.stringify({ id: '1', startDate: '2025-02-20', endDate: `2025-03${text}`, flow: text, notes: text }));

const headingsOf = (page: string) => Array.from(page.matchAll(/<h2>(.*?)<\/h2>/g), ([, heading]) => heading);

describe('the PDF', () => {
  it.each<[PDFExportOptions, string[]]>([
    [{}, ['Clinical Provider Overview', 'Period Log Records', 'Reported Symptoms Frequency']],
    [{ includeDoctorSummary: false, includePeriodHistory: false, includeSymptomsAndMoods: false }, []],
    [
      { includeDoctorSummary: false, includePeriodHistory: false, includeSymptomsAndMoods: true, includeSleep: true },
      ['Reported Symptoms Frequency', 'Reported Moods', 'Daily Averages'],
    ],
  ])('with %j has the sections %j', (options, headings) => {
    expect(headingsOf(generatePDFHTML(reportOn(PERIODS), options))).toEqual(headings);
  });

  it('leaves no trace of sections without records', () => {
    const page = generatePDFHTML(reportOn([], {}), { includeSymptomsAndMoods: true, includeWater: true });
    expect(headingsOf(page)).toEqual(['Clinical Provider Overview']);
  });

  it('prints notes and water only on request', () => {
    const report = reportOn(PERIODS);
    expect(generatePDFHTML(report, { includeSleep: true })).not.toMatch(/private|Water/);
    expect(generatePDFHTML(report, { includeNotes: true, includeWater: true })).toMatch(/private.*Water/s);
  });

  it('prints markup in any stored text as that text', () => {
    const attack = `<img src="x" onerror='a&b'>`;
    const days = { '2025-03-01': { date: '2025-03-01', physicalSymptoms: [attack], mentalMoods: [attack] } };
    const page = generatePDFHTML(reportOn([restored(attack)], days, attack), {
      includeNotes: true,
      includeSymptomsAndMoods: true,
    });
    expect(page).not.toMatch(/<img|NaN/i);
    expect(page).toContain('2025-03&lt;img src=&quot;x&quot; onerror=&#39;a&amp;b&#39;&gt;');
  });

  it('lists eight symptoms where the CSV lists all', () => {
    const report = reportOn([], { '2025-03-01': { date: '2025-03-01', physicalSymptoms: [...'abcdefghijkl'] } });
    expect(generatePDFHTML(report).match(/1 time \(100%\)/g)).toHaveLength(8);
    expect(generateCSVString(report).match(/,1,100%/g)).toHaveLength(12);
  });
});

describe('the CSV', () => {
  it('has its fixed layout', () => {
    const periods = [...samplePeriods('2025-01-20', 1), { id: 'open', startDate: '2025-02-20', notes: '=tired' }];
    expect(
      generateCSVString(reportOn(periods, {}, 'A "Ash" V')),
    ).toBe(`MIRAVEL CARE HEALTH REPORT - INTELLIGENCE ENGINE v1.0
User:,"A ""Ash"" V"
Export Date:,"2025-03-04"
Reporting Period:,"Last 6 Months"
Data Quality Level:,"Limited History" (Score: 33%)

CYCLE SUMMARY METRICS
Metric,Value,Unit
Average Cycle Length,31,days
Median Cycle Length,31,days
Recent 3-Cycle Average,31,days
Historical Average,31,days
Cycle Variability (Std Dev),,days
Average Period Duration,5,days
Cycle Regularity,,
Total Periods Logged,2,entries
Total Cycles Analyzed,1,

PERIOD LOG RECORDS
Start Date,End Date,Duration (Days),Cycle Gap (Days),Flow Intensity,Notes
2025-02-20,Ongoing,,31,,"'=tired"
2025-01-20,2025-01-24,5,,medium,

SYMPTOM FREQUENCY
Symptom,Count,Percentage of Logs
No symptoms recorded in this period
`);
  });

  it.each([
    ['a,b', 'a,b'],
    ['a"b', 'a""b'],
    ['a\n🌸', 'a\n🌸'],
    ['a\rb', 'a\rb'],
  ])('keeps %j in one field wherever it stands', (text, written) => {
    expect(generateCSVString(reportOn([restored(text)]))).toContain(
      `\n2025-02-20,"2025-03${written}",1,,"${written}","${written}"\n`,
    );
  });

  it.each(['=1+1', '-cramps', '+1 tablet', '@home'])('lets no spreadsheet compute %j', (text) => {
    expect(generateCSVString(reportOn([restored(text)]))).toContain(`,"'${text}","'${text}"\n`);
  });
});

describe('sharing', () => {
  it('prints all records and hands the file to the share sheet', async () => {
    await StorageService.savePeriodLogs(samplePeriods('2019-05-01', 1));
    await generateAndSharePDFReport({ language: 'hi' });
    const [file] = fakeFiles.sharedFiles;
    expect(file).toMatchObject({ mimeType: 'application/pdf', dialogTitle: 'मिरावेल केयर स्वास्थ्य रिपोर्ट शेयर करें' });
    expect(fakeFiles.contents.get(file?.uri ?? '')).toMatch(/lang="hi".*पूरा इतिहास.*2019-05-01/s);
  });

  it("prints at one size, whatever her system's text size", async () => {
    const printing = jest.spyOn(require('expo-print'), 'printToFileAsync');
    await generatePDFReportFile();
    expect(printing).toHaveBeenCalledWith(expect.objectContaining({ textZoom: 100 }));
  });

  it('says so when there is no share sheet, and keeps the file', async () => {
    fakeFiles.canShareFiles = false;
    await expect(exportAndShareCSVReport(reportOn(PERIODS))).rejects.toThrow('Sharing is not supported on this device');
    expect([...fakeFiles.contents]).toEqual([
      [expect.stringMatching(/\/ZididevOved_Report_2025-03-04\.csv$/), expect.stringMatching(/^\uFEFFMIRAVEL/)],
    ]);
  });

  it('passes on why a report failed', async () => {
    jest.spyOn(StorageService, 'readDailyLogs').mockRejectedValue(new Error('out of memory'));
    await expect(generatePDFReportFile()).rejects.toThrow('out of memory');
  });
});
