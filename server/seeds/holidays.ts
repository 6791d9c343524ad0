/** Public holidays, on which visits cost more. `lunarHolidays` follow the lunar calendar. */
const everyYear = ['01-01', '05-01', '05-02', '10-01', '10-02', '10-03']
const lunarHolidays = new Set([
  ...['2027-02-05', '2027-02-06', '2027-02-07', '2027-02-08', '2027-04-05', '2027-06-09', '2027-09-15'],
  ...['2028-01-25', '2028-01-26', '2028-01-27', '2028-01-28', '2028-04-04', '2028-05-28', '2028-10-04'],
  ...['2029-02-12', '2029-02-13', '2029-02-14', '2029-02-15', '2029-04-04', '2029-06-16', '2029-09-22'],
])

export const isHoliday = (day: string) => everyYear.includes(day.slice(5)) || lunarHolidays.has(day)
