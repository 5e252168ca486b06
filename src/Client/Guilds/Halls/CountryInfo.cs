using System.Globalization;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>A country that a guild can select. The guild's data contains the two-letter code.</summary>
/// <param name="Id">Part of the localization key of the country's name.</param>
public sealed record CountryInfo(string Code2, string Code3, int Id)
{
    /// <summary>The two-letter and three-letter codes of ISO 3166-1, and the id.</summary>
    private const string Table = """
        GB,GBR,1   DZ,DZA,10  RW,RWA,100 SN,SEN,101 SL,SLE,103 SK,SVK,105 SI,SVN,106 SO,SOM,107 ZA,ZAF,108 KR,KOR,109
        US,USA,11  SD,SDN,110 SZ,SWZ,111 SE,SWE,112 CH,CHE,113 TJ,TJK,114 TZ,TZA,115 TG,TGO,116 TN,TUN,117 TR,TUR,118
        TM,TKM,119 AO,AGO,12  UG,UGA,120 UA,UKR,121 UY,URY,122 UZ,UZB,123 VE,VEN,124 CD,COD,125 ZM,ZMB,126 ZW,ZWE,127
        AL,ALB,128 VN,VNM,129 AR,ARG,13  KW,KWT,130 SG,SGP,131 ID,IDN,132 HK,HKG,133 TT,TTO,134 PH,PHL,135 MY,MYS,136
        TH,THA,138 SA,SAU,139 AM,ARM,14  AE,ARE,140 DO,DOM,141 PR,PRI,142 JO,JOR,143 GT,GTM,144 LK,LKA,145 NP,NPL,146
        PA,PAN,147 QA,QAT,148 CY,CYP,149 AU,AUS,15  BH,BHR,150 MO,MAC,151 BN,BRN,152 LU,LUX,153 AF,AFG,154 AS,ASM,155
        AD,AND,156 AI,AIA,157 AG,ATG,158 AW,ABW,159 AT,AUT,16  BS,BHS,160 BD,BGD,161 BB,BRB,162 BZ,BLZ,163 BM,BMU,164
        BT,BTN,165 BF,BFA,166 KH,KHM,167 CV,CPV,168 KY,CYM,169 AZ,AZE,17  CF,CAF,170 CK,COK,171 CU,CUB,172 DM,DMA,173
        TL,TLS,174 SV,SLV,175 ER,ERI,176 FJ,FJI,177 GD,GRD,178 GU,GUM,179 GW,GNB,180 GY,GUY,181 HT,HTI,182 HN,HND,183
        IQ,IRQ,184 JM,JAM,185 LA,LAO,186 LI,LIE,187 MW,MWI,188 MV,MDV,189 BW,BWA,19  ML,MLI,190 MU,MUS,191 MN,MNG,192
        MS,MSR,193 NI,NIC,195 NE,NER,196 KP,PRK,197 OM,OMN,198 PG,PNG,199 DE,DEU,2   BY,BLR,20  WS,WSM,200 SM,SMR,201
        ST,STP,202 SC,SYC,203 SB,SLB,204 SS,SSD,205 KN,KNA,206 LC,LCA,207 SR,SUR,208 SY,SYR,209 BE,BEL,21  TO,TON,210
        VU,VUT,211 YE,YEM,212 NC,NCL,215 MM,MMR,216 VC,VCT,217 PS,PSE,218 BJ,BEN,22  BO,BOL,23  BA,BIH,24  BR,BRA,25
        BG,BGR,26  BI,BDI,28  CM,CMR,29  IT,ITA,3   CA,CAN,30  TD,TCD,33  CL,CHL,34  CN,CHN,35  CO,COL,36  KM,COM,37
        CG,COG,38  CR,CRI,39  ES,ESP,4   HR,HRV,40  CZ,CZE,41  DK,DNK,42  DJ,DJI,43  EG,EGY,44  EC,ECU,45  GQ,GNQ,46
        EE,EST,47  ET,ETH,48  FO,FRO,49  PT,PRT,5   FI,FIN,51  GA,GAB,52  GM,GMB,53  GE,GEO,54  GH,GHA,55  GR,GRC,56
        GN,GIN,57  HU,HUN,58  IS,ISL,59  FR,FRA,6   IN,IND,60  IR,IRN,61  IE,IRL,62  IL,ISR,63  JP,JPN,65  KZ,KAZ,66
        KE,KEN,67  KG,KGZ,68  LV,LVA,69  RS,SRB,7   LB,LBN,70  LS,LSO,71  LR,LBR,72  LY,LBY,73  LT,LTU,74  MK,MKD,75
        MG,MDG,76  MT,MLT,79  MR,MRT,80  MX,MEX,82  MD,MDA,83  ME,MNE,85  MA,MAR,86  MZ,MOZ,87  NA,NAM,88  NL,NLD,89
        NZ,NZL,90  NG,NGA,91  NO,NOR,93  PK,PAK,94  PY,PRY,95  PE,PER,96  PL,POL,97  RO,ROU,98  RU,RUS,99
        """;

    public static readonly CountryInfo International = new("--", "INT", 0);

    /// <summary>Means that no country has been selected.</summary>
    public static readonly CountryInfo Undefined = new("", "", 1389);

    public static readonly Comparison<CountryInfo> SortByNameAsc = (one, other) => string.CompareOrdinal(one.Name, other.Name);

    /// <summary>Does not include <see cref="International"/> and <see cref="Undefined"/>.</summary>
    public static IReadOnlyList<CountryInfo> AllCountries { get; } =
    [
        .. Table.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(','))
            .Select(entry => new CountryInfo(entry[0], entry[1], int.Parse(entry[2], CultureInfo.InvariantCulture))),
    ];

    /// <summary>The English name.</summary>
    public string Name => NLocalization.Get(Key, fromDefaultLocale: true);
    public string LocalizedName => NLocalization.Get(Key);

    /// <summary>
    /// The three-letter code for narrow places. Entries that are not countries have no common code, so their full name is
    /// used.
    /// </summary>
    public string ShortName => this == International || this == Undefined ? LocalizedName : Code3;

    public string Key { get; } = "country_" + Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Ignores upper and lower case. Returns null for an unknown code.</summary>
    public static CountryInfo? GetByCountryCode2(string? code) => code is not { Length: 2 }
        ? throw new ArgumentException("Must provide country code that is two character long.")
        : AllCountries.Prepend(International)
            .FirstOrDefault(country => country.Code2.Equals(code, StringComparison.OrdinalIgnoreCase));

    /// <summary>Returns null if the guild's country is not known here.</summary>
    public static CountryInfo? Of(IGuildInfo guild) =>
        guild.CountryCode.Length == 2 ? GetByCountryCode2(guild.CountryCode) : null;
}
