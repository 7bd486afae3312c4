namespace Orvane {}
